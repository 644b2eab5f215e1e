#include "zqZariPlayer.h"

#include "zqBodies.h"
#include "zqMaths.h"

static constexpr float StepSeconds = 1.0f / 30;
static constexpr float Gravity = 7.2f;
static constexpr float Thrust = 10;
static constexpr float ThrustLeft = 0.9f; ///< a step after the flight
static constexpr float HighestSpeed = 1; ///< after a step
static constexpr float TakeOff = 0.02f; ///< off a floor, at once
static constexpr float WalkStep = 0.03f;
static constexpr float StrideStep = 0.5f;

/// Whether these walls alone would hold a body as early as all of them do.
static bool isHeldBy(const std::vector<zqRect>& walls, const zqRect& body, const zqVec2& aim, const zqVec2& way)
{
    const float across = slide(body, {aim.x, 0}, walls).x;
    const float upright = slide(body.moved({way.x, 0}), {0, aim.y}, walls).y;
    return (way.x != aim.x && across == way.x) || (way.y != aim.y && upright == way.y);
}

bool zqZariPlayer::move(const Wish& wish, const zqZariCave& cave)
{
    speed += (lift - Gravity) * StepSeconds;
    const float hop = wish.flies && isStanding ? TakeOff : 0;
    if (hop > 0)
        speed = hop;
    lift = wish.flies ? Thrust : lift * ThrustLeft;
    if (wish.x != 0) {
        facing = wish.x;
        stride = std::fmod(stride + StrideStep * float(wish.x), zqMaths::TwoPi);
    }

    const zqZariScreen& here = cave[size_t(screen)];
    const zqRect body{position.x - HalfSize.x, position.y - HalfSize.y, 2 * HalfSize.x, 2 * HalfSize.y};
    const zqVec2 aim{WalkStep * float(wish.x), speed * StepSeconds + hop};
    speed = std::clamp(speed, -HighestSpeed, HighestSpeed);
    const zqVec2 way = slide(body, aim, here.wallBoxes());
    const bool isHeld = way.x != aim.x || way.y != aim.y;
    const bool isHurt = isHeld && isHeldBy(here.wallBoxes(true), body, aim, way);

    position += way;
    isStanding = way.y != aim.y && aim.y < 0;
    if (way.y != aim.y)
        speed = lift = 0;
    changeScreen(int(cave.size()) - 1);
    return isHurt;
}

void zqZariPlayer::changeScreen(int last)
{
    constexpr float Edge = 0.95f, Above = 1.1f;
    if (position.y < -Edge && screen < last) {
        ++screen;
        position.y = Edge;
    } else if (position.y > Above && screen > 0) {
        --screen;
        position.y = -Edge;
    }
    position.x = std::clamp(position.x, -Edge, Edge);
    position.y = std::clamp(position.y, -Edge, screen == 0 ? Edge : Above);
}

bool zqZariPlayer::touches(const zqZariEnemy& enemy) const
{
    const zqVec2 way = enemy.position() - position;
    return std::fabs(way.x) <= HalfSize.x / 2 + zqZariEnemy::HalfSize.x
        && std::fabs(way.y) <= HalfSize.y / 2 + zqZariEnemy::HalfSize.y;
}
