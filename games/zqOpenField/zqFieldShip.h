#pragma once

#include "zqDirections.h"
#include "zqVec2.h"

class zqGameKeys;

/// A ship that flies wherever it is steered to. The left stick moves it and the right one aims; without a right stick
/// it looks and fires the way it flies.
struct zqFieldShip
{
    /// A step of the rules.
    void steer(const zqGameKeys& keys);
    /// Whether a shot leaves in this step: as long as Space is held or the right stick aims.
    bool fires(const zqGameKeys& keys);
    zqVec2 nose() const { return polar(angle); }

    zqVec2 position;
    zqVec2 velocity; ///< a step
    float angle = 1.5707963f; ///< radians, counter-clockwise from the right
    int reload = 0; ///< steps until it can fire
};
