#include "zqElasticLine.h"

#include <cmath>

static constexpr float DrawnBack = 0.7f; ///< share of place and speed that is left to a point out of reach
static constexpr float Braked = 0.1f; ///< share of a speed above the limit

zqVec2 zqElasticLine::force(int point, int neighbour) const
{
    const auto along = [this](float way) {
        const float rest = way > 0 ? m_springs.rest : way < 0 ? -m_springs.rest : 0;
        return (way - rest) * (std::fabs(way) < m_springs.rest ? m_springs.push : m_springs.pull);
    };
    const zqVec2 way = (*this)[neighbour] - (*this)[point];
    return {along(way.x), along(way.y)};
}

void zqElasticLine::straighten()
{
    for (int i = 0; i < Points; ++i)
        m_points[i] = zqVec2(m_springs.rest, m_springs.rest) * float(i);
}

void zqElasticLine::move(float pace)
{
    const int last = Points - 1;
    for (int i = 1; i <= last; ++i) {
        if (i < last)
            m_speeds[i] += (force(i, i - 1) + force(i, i + 1)) * pace;
        else if (!m_springs.isTipFree)
            m_speeds[i] += force(i, i - 1) * pace;
    }
    const float kept = std::pow(1 - m_springs.friction, pace);
    for (int i = 1; i <= last; ++i) {
        m_points[i] += m_speeds[i] * pace;
        m_speeds[i] = m_speeds[i] * kept;
        keepInReach(i);
    }
}

void zqElasticLine::keepInReach(int point)
{
    const auto exceeds = [](const zqVec2& v, float limit) {
        return std::fabs(v.x) > limit || std::fabs(v.y) > limit;
    };
    zqVec2& place = m_points[point];
    zqVec2& speed = m_speeds[point];
    if (exceeds(place, m_springs.reach)) {
        place = place * DrawnBack;
        speed = speed * DrawnBack;
    }
    if (exceeds(speed, m_springs.maxSpeed))
        speed = speed * Braked;
}
