#pragma once

#include "zqVec2.h"

/// Where and how a picture stands.
struct zqPose
{
    zqVec2 position;
    float angle = 0; ///< radians, counter-clockwise
    zqVec2 scale{1, 1}; ///< -1 mirrors
};
