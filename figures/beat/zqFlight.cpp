#include "zqFlight.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float FlightLength = 20; ///< of a path of depth 1
static constexpr float ShortestLength = 1.5f;
static constexpr float Swerve = 0.17f; ///< sideways, by the length
static constexpr float PathStep = 0.01f;
static constexpr float Leaving = 0.05f; ///< of the path, where a ring fades out

zqFlight::zqFlight()
{
    for (int i = 0; i < Rings; ++i)
        rings[i].depth = float(Rings - i) / Rings;
}

unsigned zqFlight::Ring::lit(unsigned color, const zqVec3& point) const
{
    const float lean = std::clamp(point.z - centre.z, 0.0f, 1.0f);
    return zqColorUtil::shaded(color, 1 - light * (1 - lean));
}

static float lightAt(float depth)
{
    const float mist = zqMaths::normLog(depth, 10);
    const float leaving = depth < Leaving ? zqMaths::normExp(1 - depth / Leaving, 0.8333333f) : 0;
    return (1 - mist) * (1 - leaving);
}

void zqFlight::Path::swing(bool isSideways, float speed)
{
    zqAnimatedAngle& swinging = isSideways ? bendX : bendY;
    swinging.speed = speed;
    swinging.direction = -swinging.direction;
    (isSideways ? bendY : bendX).speed /= 2;
}

zqVec3 zqFlight::Path::at(float place) const
{
    const float length = FlightLength * depth + ShortestLength;
    const float swerve = Swerve * length * zqMaths::normLog(std::pow(place, 4.0f), 1);
    return {swerve * std::cos(place * 2 / zqMaths::Pi + bendX.value), swerve * std::cos(bendY.value), -length * place};
}

void zqFlight::move(float way, const Path& path)
{
    for (Ring& ring : rings) {
        ring.depth -= way;
        ring.isNew = ring.depth < 0;
        ring.depth -= std::floor(ring.depth);
        ring.centre = path.at(ring.depth);
        ring.light = lightAt(ring.depth);
        zqVec3 direction = ring.centre - path.at(ring.depth + PathStep);
        direction.norm();
        ring.turn = zqTurn().facing(direction);
    }
}
