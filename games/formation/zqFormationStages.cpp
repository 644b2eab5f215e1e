#include "zqFormationStages.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <algorithm>

using Enemy = zqFormationEnemy;

namespace {
/// Enemies in single file on a path: their places in the formation, in the order in which they come.
struct Stream
{
    size_t path;
    float delay; ///< of the first one, in keys of the path
    std::vector<size_t> places;
};
} // namespace

static constexpr float Gap = 0.2f; ///< keys between two enemies of a stream

// Formation
static constexpr zqVec2 TopLeft{-0.9405f, 0.9405f};
static constexpr float Grid = 0.099f;
static constexpr size_t Bosses = 4;
static constexpr size_t BossesAndReds = 20;

// Extra divers
static constexpr int FirstDiverLevel = 3;
static constexpr int MaxDivers = 20;
static constexpr float DiverSpread = 0.5f;
static constexpr float FirstDiverDelay = -0.3f; ///< behind the first wave
static constexpr float DiverDelay = -0.5f; ///< behind each other one

// Challenge stages
static constexpr size_t FixedPaths = 10;
static constexpr size_t RandomPaths = 16;
static constexpr int InnerKeys = 6;
static constexpr float InnerReach = 0.7f;
static constexpr float Outside = 1.5f;
static constexpr int ChallengeWaves = 5;
static constexpr int FlyersPerWave = 8;
static constexpr float FlyerGap = 0.25f;
static constexpr float WaveGap = 5;

// Each path has a mirrored twin behind it.
static const std::vector<zqVec2> EntryPaths[] = {
    {{-0.5f, 2}, {0.3f, 1}, {0.8f, 0}, {0.6f, -0.5f}, {0.4f, -0.2f}, {0.4f, -0.1f}},
    {{-1.1f, -0.75f}, {-0.2f, -0.3f}, {-0.35f, 0}, {-0.5f, -0.3f}, {-0.35f, -0.5f}, {-0.1f, -0.3f}, {-0.1f, -0.1f}},
    {{0.7f, 2}, {-0.4f, 1}, {-0.8f, 0}, {-0.4f, -0.5f}, {0.2f, -0.3f}, {0.2f, -0.2f}},
    {{-1.2f, -1.1f}, {-0.3f, -0.4f}, {-0.45f, 0}, {-0.6f, -0.4f}, {-0.45f, -0.5f}, {-0.1f, -0.3f}, {-0.1f, -0.2f}},
    {{0.8f, 2}, {-0.5f, 1}, {-0.9f, 0}, {-0.5f, -0.5f}, {0.3f, -0.3f}, {0.3f, -0.2f}},
};

static const std::vector<Stream> SingleFile{
    {0, 0, {7, 8, 15, 16}},
    {1, 0, {24, 25, 34, 35}},
    {2, -5, {0, 6, 1, 9, 2, 14, 3, 17}},
    {3, -12, {4, 5, 12, 13, 10, 11, 18, 19}},
    {4, -19, {22, 23, 32, 33, 26, 27, 36, 37}},
    {5, -24, {20, 21, 30, 31, 28, 29, 38, 39}},
};

static const std::vector<Stream> Pairs{
    {0, 0, {7, 8, 15, 16}},
    {1, 0, {24, 25, 34, 35}},
    {2, -5, {0, 1, 2, 3}},
    {6, -5, {6, 9, 14, 17}},
    {3, -12, {4, 5, 12, 13}},
    {7, -12, {10, 11, 18, 19}},
    {4, -19, {22, 23, 32, 33}},
    {8, -19, {26, 27, 36, 37}},
    {5, -24, {20, 21, 30, 31}},
    {9, -24, {28, 29, 38, 39}},
};

static int roll(int count)
{
    return zqRandomGenerator::instance()->generate(0, count - 1);
}

static float anywhere()
{
    return randRange(-InnerReach, InnerReach);
}

/// Above the picture, left or right of it.
static zqVec2 gate()
{
    const int side = roll(3);
    return side == 0 ? zqVec2(anywhere(), Outside) : zqVec2(side == 1 ? -Outside : Outside, anywhere());
}

std::vector<CSPLine> zqFormationStages::makePaths()
{
    std::vector<CSPLine> paths;
    for (const std::vector<zqVec2>& keys : EntryPaths) {
        paths.emplace_back(keys);
        CSPLine& mirrored = paths.emplace_back();
        for (const zqVec2& key : keys)
            mirrored.AddKey({-key.x, key.y});
    }
    for (size_t i = 0; i < RandomPaths; ++i) {
        CSPLine& path = paths.emplace_back();
        path.AddKey(gate());
        for (int key = 0; key < InnerKeys; ++key)
            path.AddKey({anywhere(), anywhere()});
        path.AddKey(gate());
    }
    return paths;
}

const std::vector<zqVec2>& zqFormationStages::places()
{
    static const std::vector<zqVec2> grid = [] {
        static constexpr int Rows[][3] = {{3, 8, 11}, {4, 6, 13}, {5, 6, 13}, {6, 5, 14}, {7, 5, 14}};
        std::vector<zqVec2> made;
        for (const auto& [row, first, last] : Rows)
            for (int column = first; column <= last; ++column)
                made.push_back(TopLeft + zqVec2(float(column), -float(row)) * Grid);
        return made;
    }();
    return grid;
}

bool zqFormationStages::isChallenge(int level)
{
    return level % 5 == 3;
}

static std::vector<Enemy> recruitFlyers(const std::vector<CSPLine>& paths)
{
    std::vector<Enemy> enemies;
    float delay = 0;
    for (int wave = 0; wave < ChallengeWaves; ++wave, delay -= WaveGap) {
        static constexpr Enemy::Kind Kinds[] = {Enemy::Red, Enemy::Yellow, Enemy::Boss};
        const Enemy::Kind kind = pick(Kinds);
        const CSPLine& path = paths[FixedPaths + size_t(roll(RandomPaths))];
        for (int i = 0; i < FlyersPerWave; ++i, delay -= FlyerGap)
            enemies.emplace_back(kind, Enemy::Flyer, path, zqVec2(), delay);
    }
    return enemies;
}

/// Most are yellow, few are bosses. They come with any wave but the last.
static Enemy recruitDiver(const std::vector<Stream>& streams, const std::vector<CSPLine>& paths)
{
    const Stream& stream = streams[size_t(roll(int(streams.size()) - 1))];
    const int chance = roll(15);
    const Enemy::Kind kind = chance < 8 ? Enemy::Yellow : chance < 14 ? Enemy::Red : Enemy::Boss;
    const float behind = stream.delay == 0 ? FirstDiverDelay : DiverDelay;
    const float delay = stream.delay + behind + randRange(-DiverSpread, DiverSpread);
    return {kind, Enemy::Diver, paths[stream.path], pick(zqFormationStages::places()), delay};
}

std::vector<Enemy> zqFormationStages::recruit(int level, const std::vector<CSPLine>& paths)
{
    if (isChallenge(level))
        return recruitFlyers(paths);
    const std::vector<Stream>& streams = level % 2 == 1 ? SingleFile : Pairs;
    std::vector<Enemy> enemies;
    for (const Stream& stream : streams)
        for (size_t i = 0; i < stream.places.size(); ++i) {
            const size_t slot = stream.places[i];
            const Enemy::Kind kind = slot < Bosses ? Enemy::Boss : slot < BossesAndReds ? Enemy::Red : Enemy::Yellow;
            enemies.emplace_back(
                kind, Enemy::Member, paths[stream.path], places()[slot], stream.delay - Gap * float(i));
        }
    for (int divers = std::clamp(level - FirstDiverLevel + 1, 0, MaxDivers); divers > 0; --divers)
        enemies.push_back(recruitDiver(streams, paths));
    return enemies;
}
