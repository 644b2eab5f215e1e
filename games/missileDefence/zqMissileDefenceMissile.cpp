#include "zqMissileDefenceMissile.h"

#include "zqDirections.h"
#include "zqMaths.h"

#include <algorithm>

static constexpr float InterceptorSteps = 25; ///< for a height of 1
static constexpr float UfoClimb = 0.001f; ///< a step
static constexpr float HighestUfo = 0.95f; ///< or it leaves the picture

zqMissileDefenceMissile zqMissileDefenceMissile::interceptor(const zqVec2& origin, const zqVec2& aim, int silo)
{
    if (aim.y <= origin.y)
        return {Interceptor, aim, aim, 1, silo};
    return {Interceptor, origin, aim, InterceptorSteps * (aim.y + 1), silo};
}

zqVec2 zqMissileDefenceMissile::place(float ahead) const
{
    const float steps = float(age) + (isFlying() ? ahead : 0);
    zqVec2 place = origin + (aim - origin) * std::min(steps / flightSteps, 1.0f);
    if (type == Ufo)
        place.y = std::min(place.y + UfoClimb * steps, HighestUfo);
    return place;
}

float zqMissileDefenceMissile::blastRadius(float ahead) const
{
    return 0.01f + LargestBlast * (float(blastAge) + ahead) / BlastSteps;
}

std::vector<zqVec2> zqMissileDefenceMissile::blastCircle(float ahead) const
{
    constexpr int Sides = 16;
    const zqVec2 centre = place();
    const float radius = blastRadius(ahead);
    std::vector<zqVec2> circle;
    for (int i = 0; i <= Sides; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Sides;
        circle.push_back(centre + polar(angle, radius));
    }
    return circle;
}

void zqMissileDefenceMissile::step()
{
    wasFlying = isFlying();
    if (!isFlying()) {
        dead = ++blastAge >= BlastSteps;
        return;
    }
    ++age;
    const bool hasPassed = float(age) > flightSteps;
    if (type == Ufo)
        dead = hasPassed;
    else if (hasPassed || (type == Interceptor && float(age) >= flightSteps))
        burst();
}

void zqMissileDefenceMissile::hit()
{
    ++chain;
    burst();
}

void zqMissileDefenceMissile::catchIn(std::vector<zqMissileDefenceMissile>& missiles)
{
    if (blastAge <= 0 || dead)
        return;
    const std::vector<zqVec2> circle = blastCircle();
    for (zqMissileDefenceMissile& missile : missiles) {
        if (missile.dead || (type != Interceptor && !missile.isFlying())
            || !zqMaths::isPointInPolygon(circle, missile.place()))
            continue;
        missile.hit();
        ++chain;
    }
}
