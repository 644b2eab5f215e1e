#include "zqSlingshotBodies.h"

#include "zqMaths.h"

#include <cmath>
#include <memory>

// Distances in units, speeds in units a second.
static constexpr float Edge = 30;
static constexpr float SlingshotX = -22.5f;
static constexpr float LowestSlingshot = -25;
static constexpr float HighestSlingshot = -5;
static constexpr float AimStep = 0.2f;
static constexpr float LongestPull = 7.5f;
static constexpr float SpeedPerPull = 7;
static constexpr float StillSpeed = 0.25f;
static constexpr int StillSteps = 20;
static constexpr float BirdLeftEdge = -33;
static constexpr float EnemyLeftEdge = -32;

static constexpr zqSlingshotMatter BoxMatter[]
    = {{b2_dynamicBody, 10, 0.75f}, {b2_dynamicBody, 35, 0.8f}, {b2_staticBody, 35, 0.8f}};

namespace {
struct EnemyType
{
    float radius;
    bool isSquare;
    float density;
    float friction;
    unsigned strength; ///< the impulse that it stands
};
} // namespace
static constexpr EnemyType EnemyTypes[zqSlingshotEnemy::Types]
    = {{1, false, 5, 0.75f, 90}, {1.25f, false, 20, 0.8f, 190}, {0.5f, true, 15, 0.6f, 130}};

static b2CircleShape circle(float radius)
{
    b2CircleShape shape;
    shape.m_radius = radius;
    return shape;
}

static b2PolygonShape rectangle(const b2Vec2& halfSize)
{
    b2PolygonShape shape;
    shape.SetAsBox(halfSize.x, halfSize.y);
    return shape;
}

zqSlingshotBody::zqSlingshotBody(
    b2World& world, const b2Vec2& place, const b2Shape& shape, const zqSlingshotMatter& matter)
    : m_lastPlace(place)
{
    b2BodyDef body;
    body.type = matter.type;
    body.position = place;
    body.linearDamping = matter.damping;
    body.angularDamping = matter.angularDamping;
    m_body = world.CreateBody(&body);

    b2FixtureDef fixture;
    fixture.shape = &shape;
    fixture.density = matter.density;
    fixture.friction = matter.friction;
    fixture.restitution = matter.restitution;
    m_body->CreateFixture(&fixture);
}

void zqSlingshotBody::remember()
{
    m_lastPlace = m_body->GetPosition();
    m_lastAngle = m_body->GetAngle();
}

zqPose zqSlingshotBody::pose(float ahead) const
{
    const b2Vec2 place = m_lastPlace + ahead * (m_body->GetPosition() - m_lastPlace);
    return {{place.x * Scale, place.y * Scale}, m_lastAngle + ahead * (m_body->GetAngle() - m_lastAngle)};
}

void zqSlingshotBody::put(const b2Vec2& place)
{
    m_body->SetTransform(place, 0);
    m_body->SetLinearVelocity({0, 0});
    m_body->SetAngularVelocity(0);
    m_body->SetAwake(true);
}

zqSlingshotPlayer::zqSlingshotPlayer(b2World& world)
    : zqSlingshotBody(
        world, {SlingshotX, LowestSlingshot}, circle(Radius), {b2_dynamicBody, 35, 0.5f, 0.35f, 0.25f, 0.5f})
{
    resetPosition();
}

void zqSlingshotPlayer::resetPosition()
{
    m_isLaunched = false;
    m_stillSteps = 0;
    m_restPosition = m_aimPosition = {SlingshotX, randRange(LowestSlingshot, HighestSlingshot)};
    put(m_restPosition);
    remember();
}

void zqSlingshotPlayer::aim(const zqVec2& way)
{
    b2Vec2 pull = m_aimPosition + AimStep * b2Vec2(way.x, way.y) - m_restPosition;
    if (pull.Length() > LongestPull)
        pull *= LongestPull / pull.Length();
    m_aimPosition = b2Clamp(m_restPosition + pull, {-Edge, -Edge}, {Edge, Edge});
    put(m_aimPosition);
}

void zqSlingshotPlayer::launch()
{
    m_isLaunched = true;
    m_body->SetLinearVelocity(SpeedPerPull * (m_restPosition - m_aimPosition));
}

bool zqSlingshotPlayer::hasStopped()
{
    m_stillSteps = speed() < StillSpeed ? m_stillSteps + 1 : 0;
    return m_stillSteps > StillSteps || place().x < BirdLeftEdge || place().x > Edge || place().y < -Edge;
}

zqSlingshotBox::zqSlingshotBox(b2World& world, const b2Vec2& place, const b2Vec2& halfSize, Type type)
    : zqSlingshotBody(world, place, rectangle(halfSize), BoxMatter[type])
    , type(type)
    , halfSize(halfSize)
{
}

static std::unique_ptr<b2Shape> shapeOf(const EnemyType& type)
{
    if (type.isSquare)
        return std::make_unique<b2PolygonShape>(rectangle({type.radius, type.radius}));
    return std::make_unique<b2CircleShape>(circle(type.radius));
}

/// The data of the fixture is the strength, 0 once the enemy is destroyed.
zqSlingshotEnemy::zqSlingshotEnemy(b2World& world, const b2Vec2& place, int type)
    : zqSlingshotBody(world, place, *shapeOf(EnemyTypes[type]),
        {b2_dynamicBody, EnemyTypes[type].density, EnemyTypes[type].friction, 0, 0.35f, 0.5f})
    , type(type)
{
    m_body->GetFixtureList()->GetUserData().pointer = EnemyTypes[type].strength;
}

bool zqSlingshotEnemy::hit(b2Fixture& fixture, float impulse)
{
    uintptr_t& strength = fixture.GetUserData().pointer;
    if (strength == 0)
        return false;
    if (float(strength) < std::fabs(impulse))
        strength = 0;
    return true;
}

bool zqSlingshotEnemy::isDestroyed() const
{
    return m_body->GetFixtureList()->GetUserData().pointer == 0;
}

bool zqSlingshotEnemy::hasLeft() const
{
    const b2Vec2 place = m_body->GetPosition();
    return place.x < EnemyLeftEdge || place.x > Edge || std::fabs(place.y) > Edge;
}

float zqSlingshotEnemy::radius() const
{
    return EnemyTypes[type].radius;
}
