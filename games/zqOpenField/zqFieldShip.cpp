#include "zqFieldShip.h"

#include "zqGameKeys.h"
#include "zqMaths.h"

static constexpr float TopSpeed = 0.03f; ///< a step
static constexpr float LeastAim = 0.4f; ///< a stick nearer to its middle rests
static constexpr int ReloadSteps = 8;

static bool isAiming(const zqGameKeys& keys)
{
    return keys.aim().magnitude() > LeastAim;
}

/// It turns round bit by bit, so that eight keys aim at any angle.
void zqFieldShip::steer(const zqGameKeys& keys)
{
    zqVec2 way(keys.x(), keys.y());
    if (way.magnitude() > 1)
        way = way.normalize();
    velocity += (way * TopSpeed - velocity) * 0.25f;
    position += velocity;

    if (isAiming(keys))
        angle = keys.aim().toRadians();
    else if (way.magnitude() > LeastAim)
        angle += std::remainder(way.toRadians() - angle, zqMaths::TwoPi) * 0.3f;
}

bool zqFieldShip::fires(const zqGameKeys& keys)
{
    if (--reload > 0 || !(isAiming(keys) || keys.isHeld(Qt::Key_Space)))
        return false;
    reload = ReloadSteps;
    return true;
}
