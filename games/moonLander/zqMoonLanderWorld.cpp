#include "zqMoonLanderWorld.h"

#include "zqMaths.h"

static constexpr int WildestLevel = 3;
static constexpr int PadPieces = 2; ///< of the ground
static constexpr int FlatPieces = 3; ///< with the one behind the pad
static constexpr float LowestFloor = 0.4f - zqMoonLanderWorld::Height / 2;
static constexpr float StartDepth = 0.5f; ///< from the start down to the ground, at least
static constexpr int StartPieces = 2; ///< of the ground, to each side of it
static constexpr int Stars = 60;
static constexpr float EnemyHeight = 0.6f; ///< at least, above the ground
static constexpr float EnemyDistance = 0.5f; ///< at least, from the start and the pad

zqMoonLanderWorld::zqMoonLanderWorld(int level)
    : m_width(float(4 + 4 * std::min(level, WildestLevel)))
{
    do
        raiseGround(float(std::min(level, WildestLevel)) / WildestLevel);
    while (!hasRoomToStart());
    addStars();
    addEnemies(10 * std::min(level, WildestLevel) / WildestLevel + std::max(level - 4, 0));
}

/// Each corner lies a little above or below the one before; what leaves the limits is thrown back.
void zqMoonLanderWorld::raiseGround(float wildness)
{
    const float highest = 0.6f + 1.2f * wildness - Height / 2;
    const float step = 0.02f + 0.18f * wildness;
    const float bounce = 0.3f + 0.3f * wildness;
    const int corners = int(m_width / PointDistance);
    m_pad = std::min(int(randRange(0.05f, 0.95f) * float(corners)), corners - 1 - FlatPieces);
    float floor = randRange(LowestFloor, highest);
    m_ground.clear();
    for (int i = 0; i < corners; ++i) {
        if (i <= m_pad || i > m_pad + FlatPieces)
            floor += randRange(-step, step);
        if (floor < LowestFloor)
            floor = std::min(floor + bounce, highest);
        else if (floor > highest)
            floor = std::max(floor - bounce, LowestFloor);
        m_ground.push_back(floor);
    }
}

/// Wild ground may reach higher than the lander starts.
bool zqMoonLanderWorld::hasRoomToStart() const
{
    for (int piece = -StartPieces; piece <= StartPieces; ++piece)
        if (floorAt(float(piece) * PointDistance) > -StartDepth)
            return false;
    return true;
}

zqVec2 zqMoonLanderWorld::anyPlace() const
{
    return {randRange(-m_width / 2, m_width / 2), randRange(-Height / 2, Height / 2)};
}

void zqMoonLanderWorld::addStars()
{
    std::vector<zqVec2> places;
    for (int i = 0; i < Stars; ++i) {
        zqVec2 place = anyPlace();
        const float floor = floorAt(place.x);
        if (place.y < floor)
            place.y = randRange(floor, Height);
        places.push_back(place);
    }
    m_stars = zqStarField(places);
}

void zqMoonLanderWorld::addEnemies(int count)
{
    while (int(m_enemies.size()) < count) {
        zqVec2 place = anyPlace();
        place.y = std::max(place.y, floorAt(place.x) + EnemyHeight);
        if (std::min(place.magnitude(), place.distance(padMiddle())) >= EnemyDistance)
            m_enemies.push_back(place);
    }
}

float zqMoonLanderWorld::cornerAt(float x) const
{
    return zqMaths::periodIntervalKeeper((x + m_width / 2) / PointDistance, 0, float(m_ground.size()));
}

float zqMoonLanderWorld::floorAt(float x) const
{
    const float corner = cornerAt(x);
    const size_t left = size_t(corner) % m_ground.size();
    const size_t right = (left + 1) % m_ground.size();
    return m_ground[left] + (m_ground[right] - m_ground[left]) * (corner - std::floor(corner));
}

bool zqMoonLanderWorld::isPad(float x) const
{
    const float corner = cornerAt(x) - float(m_pad);
    return corner >= 0 && corner <= PadPieces;
}

zqVec2 zqMoonLanderWorld::padMiddle() const
{
    return {(float(m_pad) + PadPieces / 2.0f) * PointDistance - m_width / 2, m_ground[size_t(m_pad)]};
}
