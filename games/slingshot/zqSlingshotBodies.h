#pragma once

#include "zqPose.h"

#include <box2d/box2d.h>

/// What a body is made of.
struct zqSlingshotMatter
{
    b2BodyType type;
    float density;
    float friction;
    float restitution = 0;
    float damping = 0;
    float angularDamping = 0;
};

/// A body of the physics world, which owns it. The world is measured in units, the picture in laser coordinates.
class zqSlingshotBody
{
public:
    static constexpr float Scale = 1.0f / 30; ///< of a unit in the picture

    zqSlingshotBody(b2World& world, const b2Vec2& place, const b2Shape& shape, const zqSlingshotMatter& matter);

    /// Call it before each step of the world.
    void remember();
    /// How it lies in the picture, that share of the way from its last place to the present one: steps are longer than
    /// frames.
    zqPose pose(float ahead) const;
    b2Vec2 place() const { return m_body->GetPosition(); }
    /// Units a second.
    float speed() const { return m_body->GetLinearVelocity().Length(); }
    /// Takes it out of its world for good.
    void leave() { m_body->GetWorld()->DestroyBody(m_body); }

protected:
    void put(const b2Vec2& place);

    b2Body* m_body;

private:
    b2Vec2 m_lastPlace;
    float m_lastAngle = 0;
};

/// The bird and the slingshot that holds it.
class zqSlingshotPlayer : public zqSlingshotBody
{
public:
    static constexpr float Radius = 0.75f; ///< units

    explicit zqSlingshotPlayer(b2World& world);

    /// Puts the bird back into the slingshot, which stands at another height each time.
    void resetPosition();
    /// Pulls the bird, -1 to 1 each way. Once the band is stretched, the bird stays on a circle around its rest.
    void aim(const zqVec2& way);
    /// Lets it go: the further it was pulled, the faster it flies.
    void launch();
    /// To be asked once a step; true when the shot is over.
    bool hasStopped();

    bool isLaunched() const { return m_isLaunched; }
    const b2Vec2& restPosition() const { return m_restPosition; }
    const b2Vec2& aimPosition() const { return m_aimPosition; }

private:
    bool m_isLaunched = false;
    int m_stillSteps = 0;
    b2Vec2 m_restPosition{0, 0};
    b2Vec2 m_aimPosition{0, 0};
};

class zqSlingshotBox : public zqSlingshotBody
{
public:
    enum Type
    {
        Light,
        Heavy,
        Fixed
    };

    zqSlingshotBox(b2World& world, const b2Vec2& place, const b2Vec2& halfSize, Type type);

    Type type;
    b2Vec2 halfSize;
};

class zqSlingshotEnemy : public zqSlingshotBody
{
public:
    static constexpr int Types = 3;

    zqSlingshotEnemy(b2World& world, const b2Vec2& place, int type);

    /// Breaks the enemy of a fixture if the blow is hard enough; false when the fixture has no unbroken enemy.
    static bool hit(b2Fixture& fixture, float impulse);
    bool isDestroyed() const;
    bool hasLeft() const;
    float radius() const;

    int type;
};
