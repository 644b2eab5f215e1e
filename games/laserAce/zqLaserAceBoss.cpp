#include "zqLaserAceBoss.h"

#include "zqDirections.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float CircleFrom = 0.25f; ///< height
static constexpr float CircleRadius = 0.53f;
static constexpr float OrbitSpeed = 0.0349f; ///< radians a step

static constexpr float SwayTop = 0.5f;
static constexpr float SwayBrake = -0.2f;
static constexpr float SwayBottom = -0.25f;
static constexpr float SinkSpeed = 0.008f; ///< a step
static constexpr float ClimbSpeed = 0.01f;

static constexpr int ShotsInBurst = 3;

static int anyCountdown()
{
    return zqRandomGenerator::instance()->generate(0, 49);
}

zqLaserAceBoss zqLaserAceBoss::miniBoss()
{
    return {"miniBossGreenPlane", zqLaserAceShades(zqLaserAceShades::Camouflage), {0.45f, -2.4f}, {}, Way::Rising,
        0.22f, {-0.1f, -0.24f, 0.2f, 0.08f}, {-0.31f, 0.01f, 0.62f, 0.12f}, {{{0, -0.23f}, anyCountdown()}}, 50, 30,
        2000};
}

zqLaserAceBoss zqLaserAceBoss::superBoss()
{
    return {"superBoss", zqLaserAceShades(zqLaserAceShades::Greens), {0, 1.5f}, {}, Way::Sinking, 0.46f,
        {-0.22f, -0.39f, 0.44f, 0.11f}, {-0.84f, 0.07f, 1.68f, 0.15f},
        {{{0.32f, 0.05f}, anyCountdown()}, {{-0.32f, 0.05f}, anyCountdown()}, {{0, 0.03f}, anyCountdown()},
            {{0, -0.45f}, anyCountdown()}},
        75, 78, 20000};
}

void zqLaserAceBoss::update()
{
    const zqVec2 before = position;
    move();
    velocity = position - before;
    for (Gun& gun : guns) {
        if (gun.countdown-- > 1)
            continue;
        shotQueue.insert(shotQueue.end(), ShotsInBurst, gun.place);
        gun.countdown = gunInterval;
    }
}

void zqLaserAceBoss::move()
{
    switch (way) {
    case Way::Rising:
        position.y += verticalSpeed;
        if (position.y <= CircleFrom)
            return;
        way = Way::Circling;
        orbitAngle = std::atan2(position.y, position.x);
        return;
    case Way::Circling:
        position = polar(orbitAngle, CircleRadius);
        orbitAngle = std::remainder(orbitAngle + OrbitSpeed, zqMaths::TwoPi);
        return;
    case Way::Sinking:
        position.y -= verticalSpeed;
        if (position.y < SwayBrake)
            verticalSpeed = ClimbSpeed;
        if (position.y < SwayBottom)
            way = Way::Climbing;
        return;
    case Way::Climbing:
        position.y += verticalSpeed;
        if (position.y <= SwayTop)
            return;
        verticalSpeed = SinkSpeed;
        way = Way::Sinking;
        return;
    }
}

bool zqLaserAceBoss::isComingFromBelow() const
{
    return way == Way::Rising && position.y < -1 - radius;
}

bool zqLaserAceBoss::isHitAt(const zqVec2& place) const
{
    return lowerHitBox.moved(position).contains(place) || upperHitBox.moved(position).contains(place);
}
