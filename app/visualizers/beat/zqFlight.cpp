#include "zqFlight.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float Length = 20; ///< of a path of depth 1
static constexpr float ShortestLength = 1.5f;
static constexpr float Swerve = 0.17f; ///< sideways, by the length
static constexpr float PathStep = 0.01f;

zqFlight::zqFlight()
{
    for (int i = 0; i < Rings; ++i)
        rings[i].depth = float(Rings - i) / Rings;
}

zqVec3 zqFlight::Path::at(float place) const
{
    const float length = Length * depth + ShortestLength;
    const float swerve = Swerve * length * zqMaths::normLog(std::pow(place, 4.0f), 1);
    return {swerve * std::cos(place * 2 / zqMaths::Pi + bendX), swerve * std::cos(bendY), -length * place};
}

void zqFlight::move(float way, const Path& path)
{
    for (Ring& ring : rings) {
        ring.depth -= way;
        ring.isNew = ring.depth < 0;
        ring.depth -= std::floor(ring.depth);
        ring.centre = path.at(ring.depth);
        zqVec3 direction = ring.centre - path.at(ring.depth + PathStep);
        direction.norm();
        ring.turn = zqTurn().facing(direction);
    }
}
