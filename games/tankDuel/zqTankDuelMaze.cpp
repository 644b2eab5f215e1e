#include "zqTankDuelMaze.h"

static constexpr int SightPoints = 20; ///< between two places that are tested for walls

static constexpr zqTankDuelMaze Mazes[zqTankDuelMaze::Count] = {
    // Four corners that look outwards.
    {{0, 0},
        {{-0.6f, 0.2f, 0.2f, 0.4f}, {-0.6f, 0.4f, 0.4f, 0.2f}, {0.4f, 0.2f, 0.2f, 0.4f}, {0.2f, 0.4f, 0.4f, 0.2f},
            {-0.6f, -0.6f, 0.2f, 0.4f}, {-0.6f, -0.6f, 0.4f, 0.2f}, {0.4f, -0.6f, 0.2f, 0.4f},
            {0.2f, -0.6f, 0.4f, 0.2f}},
        {{{{0.6f, 0.6f}, {0.2f, 0.6f}, {0.2f, 0.4f}, {0.4f, 0.4f}, {0.4f, 0.2f}, {0.6f, 0.2f}, {0.6f, 0.6f}}, 0},
            {{{-0.6f, 0.6f}, {-0.2f, 0.6f}, {-0.2f, 0.4f}, {-0.4f, 0.4f}, {-0.4f, 0.2f}, {-0.6f, 0.2f}, {-0.6f, 0.6f}},
                0.5f},
            {{{0.6f, -0.6f}, {0.2f, -0.6f}, {0.2f, -0.4f}, {0.4f, -0.4f}, {0.4f, -0.2f}, {0.6f, -0.2f}, {0.6f, -0.6f}},
                1, 0},
            {{{-0.6f, -0.6f}, {-0.2f, -0.6f}, {-0.2f, -0.4f}, {-0.4f, -0.4f}, {-0.4f, -0.2f}, {-0.6f, -0.2f},
                 {-0.6f, -0.6f}},
                0.25f}},
        {{{-0.8f, -0.8f}, {0.8f, 0.8f}}, {{-0.8f, -0.8f}, {0.8f, 0.8f}, {0.8f, -0.8f}, {-0.8f, 0.8f}}}},
    // Four blocks round a crossing.
    {{0, 0.8f},
        {{-1, -0.2f, 0.4f, 0.4f}, {0.6f, -0.2f, 0.4f, 0.4f}, {-0.2f, 0.2f, 0.4f, 0.4f}, {-0.2f, -0.6f, 0.4f, 0.4f}},
        {{{{-1, 0.2f}, {-0.6f, 0.2f}, {-0.6f, -0.2f}, {-1, -0.2f}}, 0},
            {{{1, 0.2f}, {0.6f, 0.2f}, {0.6f, -0.2f}, {1, -0.2f}}, 0.5f},
            {{{-0.2f, 0.6f}, {0.2f, 0.6f}, {0.2f, 0.2f}, {-0.2f, 0.2f}, {-0.2f, 0.6f}}, 1, 0},
            {{{-0.2f, -0.6f}, {0.2f, -0.6f}, {0.2f, -0.2f}, {-0.2f, -0.2f}, {-0.2f, -0.6f}}, 0.25f}},
        {{{-0.2f, 0}, {0.2f, 0}}, {{-0.6f, 0.8f}, {0.6f, 0.8f}, {0, 0}, {0, 0.8f}},
            {{-0.8f, -0.8f}, {-0.8f, 0.8f}, {0.8f, -0.8f}, {0.8f, 0.8f}}}},
    // Lanes with dead ends.
    {{0, -0.2f},
        {{-0.8f, -0.4f, 0.6f, 0.2f}, {-0.4f, -0.8f, 0.2f, 0.6f}, {0.2f, -0.4f, 0.6f, 0.2f}, {0.2f, -0.8f, 0.2f, 0.6f},
            {-0.4f, 0.6f, 0.2f, 0.4f}, {-0.4f, 0.8f, 0.4f, 0.2f}, {0, 0.2f, 0.4f, 0.2f}, {0.2f, 0.2f, 0.2f, 0.4f},
            {-1, 0.6f, 0.4f, 0.4f}, {0.6f, 0.6f, 0.4f, 0.4f}, {-0.6f, 0, 1.2f, 0.2f}},
        {{{{-1, 0.6f}, {-0.6f, 0.6f}, {-0.6f, 1}}, 0}, {{{1, 0.6f}, {0.6f, 0.6f}, {0.6f, 1}}, 0.5f},
            {{{0, 1}, {0, 0.8f}, {-0.2f, 0.8f}, {-0.2f, 0.6f}, {-0.4f, 0.6f}, {-0.4f, 1}}, 1, 0},
            {{{-0.6f, 0}, {0.6f, 0}, {0.6f, 0.2f}, {0.4f, 0.2f}, {0.4f, 0.6f}, {0.2f, 0.6f}, {0.2f, 0.4f}, {0, 0.4f},
                 {0, 0.2f}, {-0.6f, 0.2f}, {-0.6f, 0}},
                0.25f},
            {{{-0.8f, -0.2f}, {-0.2f, -0.2f}, {-0.2f, -0.8f}, {-0.4f, -0.8f}, {-0.4f, -0.4f}, {-0.8f, -0.4f},
                 {-0.8f, -0.2f}},
                0.75f},
            {{{0.8f, -0.2f}, {0.2f, -0.2f}, {0.2f, -0.8f}, {0.4f, -0.8f}, {0.4f, -0.4f}, {0.8f, -0.4f}, {0.8f, -0.2f}},
                0}},
        {{{-0.6f, -0.6f}, {0.6f, -0.6f}}, {{0, -0.1f}, {-0.6f, -0.1f}, {0.6f, -0.1f}},
            {{0, -0.2f}, {0, -0.6f}, {-0.8f, 0.4f}, {-0.4f, 0.4f}}}},
};

const zqTankDuelMaze& zqTankDuelMaze::get(int index)
{
    return Mazes[index % Count];
}

bool zqTankDuelMaze::hasWallAt(const zqRect& body) const
{
    return std::any_of(walls.begin(), walls.end(), [&](const zqRect& wall) { return wall.overlaps(body); });
}

bool zqTankDuelMaze::hasRoomFor(const zqRect& body) const
{
    return body.left() > -1 && body.right() < 1 && body.bottom() > -1 && body.top() < 1 && !hasWallAt(body);
}

bool zqTankDuelMaze::isClear(const zqVec2& from, const zqVec2& to) const
{
    for (int i = 0; i < SightPoints; ++i) {
        const zqVec2 place = from + (to - from) * (float(i) / (SightPoints - 1));
        if (std::any_of(walls.begin(), walls.end(), [&](const zqRect& wall) { return wall.contains(place); }))
            return false;
    }
    return true;
}
