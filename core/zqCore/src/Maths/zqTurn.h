#pragma once

#include "zqVec3.h"

/// Turns in space, one after the other, worked out once for all points of a figure.
class zqTurn
{
public:
    /// This one, then one more about an axis through the middle; counter-clockwise for who looks against the axis.
    zqTurn turned(const zqVec3& axis, float radians) const;
    zqTurn turnedX(float radians) const { return turned(zqVec3::X_VECTOR, radians); }
    zqTurn turnedY(float radians) const { return turned(zqVec3::Y_VECTOR, radians); }
    zqTurn turnedZ(float radians) const { return turned(zqVec3::Z_VECTOR, radians); }

    /// Then the z axis goes the short way to a direction of length 1.
    zqTurn facing(const zqVec3& direction) const;

    zqVec3 operator()(const zqVec3& point) const { return m_x * point.x + m_y * point.y + m_z * point.z; }

private:
    zqVec3 m_x{1, 0, 0}; ///< where the axes have come
    zqVec3 m_y{0, 1, 0};
    zqVec3 m_z{0, 0, 1};
};
