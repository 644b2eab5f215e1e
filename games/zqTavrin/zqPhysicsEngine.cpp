#include "zqPhysicsEngine.h"

#include "zqDirections.h"

#include <algorithm>
#include <cmath>

namespace zqTavrin {

// What is left after each step, whatever its length.
static constexpr float LinearDamping = 0.95f;
static constexpr float AngularDamping = 0.9f;
static constexpr float Friction = 0.9f;
static constexpr float WallFriction = 0.05f; ///< whoever meets a wall at a slant scrapes along it
static constexpr float Restitution = 0.1f;

/// Box2D is tuned to things of a metre; ours are some hundredths long.
static constexpr float MetresPerUnit = 10;
static constexpr int StepParts = 2; ///< a body moves at most 2 m in each
static constexpr int VelocityIterations = 8;
static constexpr int PositionIterations = 4;
static constexpr float ShortestWall = 0.01f;

static constexpr float TurnForce = 52.5f;
static constexpr float ThrustForce = 50;
static constexpr float TurnLever = -0.075f; ///< behind the middle

static b2Vec2 toMetres(const zqVec2& v)
{
    return {v.x * MetresPerUnit, v.y * MetresPerUnit};
}

static zqVec2 toUnits(const b2Vec2& v)
{
    return zqVec2(v.x, v.y) / MetresPerUnit;
}

zqVec2 zqBody::position() const
{
    return toUnits(m_body->GetPosition());
}

zqVec2 zqBody::velocity() const
{
    return toUnits(m_body->GetLinearVelocity());
}

zqVec2 zqBody::heading() const
{
    return polar(angle());
}

void zqBody::applyForce(const zqVec2& force, float ahead)
{
    const zqVec2 lever = heading() * ahead;
    m_force += force;
    m_torque += cross(lever, force);
}

void zqBody::follow(const zqVec2& target)
{
    const zqVec2 way = target - position();
    const float distance = way.magnitude();
    if (distance <= 0.05f)
        return;
    const zqVec2 ahead = heading();
    const zqVec2 left(-ahead.y, ahead.x);
    const float onwards = way.x * ahead.x + way.y * ahead.y;
    const float bearing = std::atan2(way.x * left.x + way.y * left.y, onwards) / float(M_PI); // -1 to 1, behind
    if (std::fabs(bearing) > 0.05f)
        applyForce(left * (-bearing * TurnForce), TurnLever);
    // Who looks at a wall turns first: pushing on would hold him there.
    applyForce(ahead * (ThrustForce * std::min(2.0f, distance) * std::max(0.0f, onwards / distance)));
}

zqPhysicsEngine::zqPhysicsEngine()
{
    m_world.SetContactListener(this);
}

void zqPhysicsEngine::addWall(const std::vector<zqVec2>& points)
{
    std::vector<b2Vec2> corners;
    for (const zqVec2& point : points)
        if (corners.empty()
            || std::min(point.distance(toUnits(corners.back())), point.distance(toUnits(corners.front())))
                > ShortestWall)
            corners.push_back(toMetres(point));
    b2ChainShape shape;
    shape.CreateLoop(corners.data(), int(corners.size()));
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.friction = WallFriction;
    fixture.restitution = Restitution;
    const b2BodyDef ground;
    m_world.CreateBody(&ground)->CreateFixture(&fixture);
}

void zqPhysicsEngine::addBody(const Box& box, const zqVec2& position, float angle)
{
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = toMetres(position);
    definition.angle = angle;
    definition.allowSleep = false;
    definition.userData.pointer = m_bodies.size();
    b2Body* body = m_world.CreateBody(&definition);

    b2PolygonShape shape;
    const b2Vec2 half = 0.5f * toMetres(box.size);
    shape.SetAsBox(half.x, half.y);
    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = 1;
    fixture.friction = Friction;
    fixture.restitution = Restitution;
    body->CreateFixture(&fixture);

    b2MassData mass;
    mass.mass = box.mass;
    mass.I = box.inertia * box.mass * half.LengthSquared() / 3;
    mass.center.SetZero();
    body->SetMassData(&mass);
    m_bodies.push_back(zqBody(body));
}

void zqPhysicsEngine::update(float seconds)
{
    for (zqBody& body : m_bodies)
        body.m_speedLostToWall = 0;
    for (int part = 0; part < StepParts; ++part)
        m_world.Step(seconds / StepParts, VelocityIterations, PositionIterations);
    for (zqBody& body : m_bodies) {
        const b2Vec2 push = toMetres(body.m_force);
        const float inertia = body.m_body->GetInertia() / (MetresPerUnit * MetresPerUnit);
        body.m_body->SetLinearVelocity(
            LinearDamping * (body.m_body->GetLinearVelocity() + seconds / body.m_body->GetMass() * push));
        body.m_body->SetAngularVelocity(AngularDamping * (body.angularVelocity() + seconds / inertia * body.m_torque));
        body.m_force = {};
        body.m_torque = 0;
    }
}

void zqPhysicsEngine::PostSolve(b2Contact* contact, const b2ContactImpulse* impulse)
{
    b2Body* one = contact->GetFixtureA()->GetBody();
    b2Body* other = contact->GetFixtureB()->GetBody();
    if (one->GetType() == b2_dynamicBody && other->GetType() == b2_dynamicBody)
        return;
    b2Body* moving = one->GetType() == b2_dynamicBody ? one : other;
    float sum = 0;
    for (int i = 0; i < impulse->count; ++i)
        sum += impulse->normalImpulses[i];
    m_bodies[moving->GetUserData().pointer].m_speedLostToWall += sum / moving->GetMass() / MetresPerUnit;
}

} // namespace zqTavrin
