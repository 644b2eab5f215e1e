#include "zqAnimatedAngle.h"

#include "zqMaths.h"

void zqAnimatedAngle::update(float min, float max, bool free)
{
    const float old = value;
    value = old + speed * direction;
    if (!free && (value < min || value > max)) {
        direction = -direction;
        value = old + speed * direction;
    }
    value = zqMaths::periodIntervalKeeper(value, min, max);
}
