#pragma once

/// A moving point.
struct particle2d
{
    float x = 0, y = 0; ///< position
    float vx = 0, vy = 0; ///< velocity
    float ax = 0, ay = 0; ///< acceleration
};
