#pragma once

#include "zqGameKeys.h"
#include "zqPose.h"

/// Stands at the edge of the field; Left and Right turn it, Space fires.
class zqCannon
{
public:
    /// Starts straight up or down, between two angles of the same sign: radians, counter-clockwise from the right.
    zqCannon(const zqVec2& position, float leastAngle, float mostAngle);

    /// Once in each step of the rules.
    void step(zqGameKeys& keys);
    /// True once for each press of Space. One that comes too early waits as long as Space is held.
    bool takeShot();

    const zqPose& pose() const { return m_pose; }
    /// The way of a shot.
    zqVec2 aim(float length) const;

private:
    zqPose m_pose;
    float m_leastAngle;
    float m_mostAngle;
    bool m_isFired = false;
};
