#include "zqBeatSignal.h"

#include "zqClamp.h"

#include <cmath>

float zqBeatSignal::process(float x, float power)
{
    const float strength = clamp01((x - lowerBound) * scale);
    level *= std::pow(sustain, power);
    if (strength <= level) {
        rising = false;
        return level;
    }
    if (!rising)
        direction = -direction;
    rising = true;
    return level = strength;
}
