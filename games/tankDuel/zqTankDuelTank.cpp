#include "zqTankDuelTank.h"

#include "zqDirections.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

static constexpr float BarrelLength = 0.06f;
static constexpr float EnemySpeed = 0.3f; ///< a second
static constexpr float EnemyHullLag = 0.548f; ///< a step
static constexpr float LookAhead = 0.06f; ///< an enemy turns before it touches a wall

zqRect zqTankDuelTank::boxAt(const zqVec2& position)
{
    return {position.x - Size.x / 2, position.y - Size.y / 2, Size.x, Size.y};
}

zqVec2 zqTankDuelTank::muzzle() const
{
    return position + polar(aim, BarrelLength);
}

void zqTankDuelTank::turnHull(float lag)
{
    hull = aim + std::remainder(hull - aim, zqMaths::TwoPi) * lag;
}

zqTankDuelEnemy::zqTankDuelEnemy(const zqVec2& position, float level)
    : sight(0.7f + 0.3f * level)
    , secondsToFire(4 - 2 * level)
{
    this->position = position;
}

bool zqTankDuelEnemy::hunt(const zqVec2& player, const zqTankDuelMaze& maze, float seconds)
{
    if (position.distance(player) > sight || !maze.isClear(position, player)) {
        aimed = 0;
        wander(maze, seconds);
        turnHull(EnemyHullLag);
        return false;
    }

    velocity = {};
    aim = (player - position).toRadians();
    turnHull(EnemyHullLag);
    aimed += seconds;
    if (aimed < secondsToFire)
        return false;
    aimed = 0;
    return true;
}

/// Along the axes of the picture, up to two seconds each way.
void zqTankDuelEnemy::wander(const zqTankDuelMaze& maze, float seconds)
{
    const auto isFree = [&](const zqVec2& way) {
        return maze.hasRoomFor(boxAt(position + way * LookAhead));
    };
    untilTurn -= seconds;
    if (untilTurn <= 0 || !isFree(velocity.normalize())) {
        std::vector<zqVec2> ways{{-1, 0}, {1, 0}, {0, 1}, {0, -1}};
        const auto blocked = std::partition(ways.begin(), ways.end(), isFree);
        if (blocked != ways.begin())
            ways.erase(blocked, ways.end());
        velocity = pick(ways) * EnemySpeed;
        aim = velocity.toRadians();
        untilTurn = randRange(1, 2);
    }
    position += velocity * seconds;
}
