#pragma once

#include "zqVec2.h"

#include <array>

/// Ten points on springs, held at the first one. Who pushes another one makes the line crack like a whip.
class zqElasticLine
{
public:
    static constexpr int Points = 10;
    /// What the springs are like; times are steps of a usual frame.
    struct Springs
    {
        float rest = 0.05f; ///< distance between neighbours at rest, on each axis
        float push = 1.0f / 50; ///< share of the way to there that a step adds to the speed when they are nearer
        float pull = 1.0f / 10; ///< and when they are farther apart
        float friction = 0.001f; ///< share of the speed that a step takes
        bool isTipFree = false; ///< the last point has no spring of its own
        float reach = 100; ///< points beyond it, on an axis, are drawn back
        float maxSpeed = 100; ///< a step, on an axis
    };

    explicit zqElasticLine(const Springs& springs)
        : m_springs(springs)
    {
    }

    /// Changes a point's speed, in laser units a step.
    void push(int point, const zqVec2& speed) { m_speeds[point] += speed; }
    /// So many steps of a usual frame.
    void move(float pace);
    /// Lays it out from the first point at a place where the springs are at rest: they know axes, so along the
    /// diagonal.
    void straighten();
    const zqVec2& operator[](int point) const { return m_points[point]; }

private:
    zqVec2 force(int point, int neighbour) const;
    void keepInReach(int point);

    Springs m_springs;
    std::array<zqVec2, Points> m_points;
    std::array<zqVec2, Points> m_speeds;
};
