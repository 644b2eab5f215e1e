#include "zqMissileDefencePlayerTarget.h"

#include <algorithm>

static constexpr float Push = 0.025f; ///< more speed in each step
static constexpr float TopSpeed = 3 * Push;

/// It stops at once, and turns at once.
static float pushed(float speed, float way)
{
    const float top = TopSpeed * std::abs(way);
    return std::clamp((speed * way > 0 ? speed : 0) + Push * way, -top, top);
}

void zqMissileDefencePlayerTarget::step(float wayX, float wayY)
{
    velocity = {pushed(velocity.x, wayX), pushed(velocity.y, wayY)};
    place += velocity;
    place = {std::clamp(place.x, -1.0f, 1.0f), std::clamp(place.y, -1.0f, 1.0f)};
    flashingSteps = std::max(flashingSteps - 1, 0);
}
