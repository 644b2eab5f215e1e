#pragma once

#include "zqVec3.h"

#include <array>

/// A head that strides about at random and bounces off the walls of its room, and the last places where it turned. In
/// the plane all z are 0.
class zqWanderingTrail
{
public:
    static constexpr int MaxPoints = 10;

    explicit zqWanderingTrail(int points = MaxPoints, bool isFlat = false)
        : m_last(points - 1)
        , m_isFlat(isFlat)
    {
    }

    /// So many usual frames; `speed` of 0 to 1 lengthens the strides.
    void move(float pace, float speed);
    /// Turns here, and is drawn to that place for some time, the less the sooner it ends.
    void attract(const zqVec3& place, float seconds);
    bool isAttracted() const { return m_attraction > 0; }

    /// The head first.
    const zqVec3& operator[](int point) const { return m_points[point]; }
    /// Grows with the first strides; a line needs two.
    int size() const { return m_size; }

private:
    void stride(float speed);
    bool bounce(float pace);
    void leavePoint();

    int m_last;
    bool m_isFlat;
    int m_size = 1;
    std::array<zqVec3, MaxPoints> m_points;
    zqVec3 m_step; ///< of the head, in a usual frame
    float m_sinceStride = 0; ///< usual frames
    zqVec3 m_attractor;
    float m_attraction = 0; ///< seconds
};
