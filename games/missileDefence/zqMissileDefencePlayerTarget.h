#pragma once

#include "zqVec2.h"

/// Where the next interceptor bursts. The player moves it, ever faster for three steps; it flashes after a shot.
struct zqMissileDefencePlayerTarget
{
    void step(float wayX, float wayY);
    void fire() { flashingSteps = 17; }

    zqVec2 place;
    zqVec2 velocity; ///< a step
    int flashingSteps = 0; ///< left
};
