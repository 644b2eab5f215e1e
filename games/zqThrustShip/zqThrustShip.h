#pragma once

#include "zqDirections.h"
#include "zqMaths.h"

class zqRendererOpenlase;

/// A craft that turns with a swing and flies where its nose points.
struct zqThrustShip
{
    /// Radians a second, and how fast they come and go in a second.
    struct Swing
    {
        float most;
        float gain;
        float brake;
    };
    static constexpr Swing Quick{2 * zqMaths::Pi, 8 * zqMaths::Pi, 12 * zqMaths::Pi};

    /// Input -1 to 1, left positive; up to 0.2, as of a stick near its middle, the craft comes to rest.
    void turn(float input, float seconds, const Swing& swing = Quick);
    /// Gains speed under thrust, and glides out without.
    void fly(bool isThrusting, float seconds);

    zqVec2 nose() const { return polar(angle); }
    /// Along the heading, a second.
    zqVec2 velocity() const { return polar(heading, speed); }

    float angle = 0; ///< radians, counter-clockwise from the right
    float spin = 0; ///< radians a second
    float speed = 0;
    float heading = 0; ///< of the flight; follows the nose only under thrust
};

/// A flame behind a craft, from the middle of its tail. Each of its three tips flickers up to `length` behind; the
/// outer ones are `spread` of its width apart.
void drawFlame(zqRendererOpenlase* renderer, const zqVec2& tail, const zqVec2& nose, float width, float length,
    unsigned color = 0xFFAA00, float spread = 1.0f / 3);
