#pragma once

/// An angle that turns steadily, or swings between two bounds.
struct zqAnimatedAngle
{
    float value = 0; ///< radians
    float speed = 0; ///< radians an update
    float direction = 1; ///< +1 or -1

    /// One step. Unless free, the direction turns at a bound. The value always stays within [min, max].
    void update(float min, float max, bool free);
};
