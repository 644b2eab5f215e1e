#include "zqBarrelClimbSight.h"

#include <cstdlib>

/// Of what lies so many rows above or below the player.
struct zqBarrelClimbDetail
{
    int here; ///< in his own column; one less in each further one
    int least;
};

/// By kind, then by rows; beyond them it is 0.
static const std::vector<zqBarrelClimbDetail> Details[zqBarrelClimbSight::KindCount] = {
    {{5, 1}, {4, 1}, {3, 1}},
    {{5, 1}, {4, 1}},
    {{5, 5}, {5, 5}, {5, 5}, {4, 4}, {3, 3}},
    {{5, 5}, {5, 5}, {5, 5}, {5, 5}, {4, 4}, {4, 4}, {4, 4}},
    {{9, 0}, {9, 0}, {1, 1}},
};

void zqBarrelClimbSight::lookFrom(const zqBarrelClimbPlayer& player)
{
    const zqCell tile = zqBarrelClimbLevel::tileAt(player.position);
    m_from[Star] = tile;
    if (player.mode == zqBarrelClimbPlayer::Flying)
        return;
    m_from[Ladder] = m_from[Roamer] = m_from[PowerUp] = tile;
    if (player.mode != zqBarrelClimbPlayer::Climbing)
        m_from[Girder] = tile;
}

int zqBarrelClimbSight::detailOf(Kind kind, const zqVec2& place) const
{
    const zqCell way = zqBarrelClimbLevel::tileAt(place) - m_from[kind];
    const auto rows = size_t(std::abs(way.y));
    if (rows >= Details[kind].size())
        return 0;
    const auto [here, least] = Details[kind][rows];
    return std::clamp(here - std::abs(way.x), least, FullDetail);
}
