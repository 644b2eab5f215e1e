#include "zqTurret.h"

#include "zqDirections.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

static constexpr float TopSpeed = 0.13f; ///< radians a step
static constexpr float MuzzleDistance = 0.19f;

void zqTurret::turn(float way)
{
    m_speed += (-way * TopSpeed - m_speed) * 0.35f;
    m_angle = std::remainder(m_angle + m_speed, zqMaths::TwoPi);
}

zqVec2 zqTurret::muzzle() const
{
    return polar(m_angle, MuzzleDistance);
}

/// A spike, for a barrel looks like a finger.
void zqTurret::draw(zqRendererOpenlase* renderer, float ahead, unsigned color) const
{
    const float way = angle(ahead);
    renderer->begin(OL_LINESTRIP);
    for (const auto& [side, distance] : {zqVec2{0.6f, 0.05f}, {0, MuzzleDistance}, {-0.6f, 0.05f}}) {
        const zqVec2 point = polar(way + side, distance);
        renderer->vertex(point.x, point.y, color);
    }
    renderer->end();
}

std::vector<float> zqRaid::advance()
{
    constexpr int MostInSquad = 5;
    constexpr float Apart = 0.3f; ///< radians
    if (--m_wait > 0)
        return {};
    m_wait = std::max(36, 60 - m_squads / 2);
    const int size = std::min(1 + m_squads / 10, MostInSquad);
    ++m_squads;

    std::vector<float> angles{randRange(0, zqMaths::TwoPi)};
    while (int(angles.size()) < size)
        angles.push_back(angles.back() + Apart);
    return angles;
}

float zqRaid::edge(float angle)
{
    return 1.05f / std::max(std::fabs(std::cos(angle)), std::fabs(std::sin(angle)));
}
