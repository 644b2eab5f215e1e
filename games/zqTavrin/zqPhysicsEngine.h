#pragma once

#include "zqVec2.h"

#include <box2d/box2d.h>

#include <vector>

namespace zqTavrin {

/// A box that glides over the ground, looking along its longer side. Forces change its speed in the next update, and
/// its place in the one after.
class zqBody
{
public:
    zqVec2 position() const;
    zqVec2 velocity() const; ///< a second
    float angle() const { return m_body->GetAngle(); } ///< radians, counter-clockwise
    float angularVelocity() const { return m_body->GetAngularVelocity(); } ///< radians a second
    zqVec2 heading() const; ///< of length 1

    /// Pushes at a place of the body, given ahead of its middle: a push across turns it, too.
    void applyForce(const zqVec2& force, float ahead = 0);
    /// Steers and drives towards a place; pushes harder the farther it is.
    void follow(const zqVec2& target);

    /// What the last step's bumps against walls took from its speed.
    float speedLostToWall() const { return m_speedLostToWall; }

private:
    friend class zqPhysicsEngine;
    explicit zqBody(b2Body* body)
        : m_body(body)
    {
    }

    b2Body* m_body;
    zqVec2 m_force;
    float m_torque = 0;
    float m_speedLostToWall = 0;
};

/// Boxes on a flat ground that bump into each other and into walls.
class zqPhysicsEngine : private b2ContactListener
{
public:
    zqPhysicsEngine();

    /// A closed wall through these points. It holds whatever comes from its right, seen along the way.
    void addWall(const std::vector<zqVec2>& points);

    struct Box
    {
        zqVec2 size; ///< its length, then its width
        float mass = 10;
        float inertia = 1; ///< times that of an even box: a heavy one turns slowly, also when it bumps
    };
    /// Bodies stay in the order in which they come.
    void addBody(const Box& box, const zqVec2& position, float angle);
    zqBody& body(size_t i) { return m_bodies[i]; }
    const zqBody& body(size_t i) const { return m_bodies[i]; }

    void update(float seconds);

private:
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;

    b2World m_world{{0, 0}};
    std::vector<zqBody> m_bodies;
};

} // namespace zqTavrin
