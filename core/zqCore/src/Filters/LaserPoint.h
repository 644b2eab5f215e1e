#pragma once

#include "zqVertex.h"

/// An output point as a plain value, for filters that remember points.
struct LaserPoint
{
    float x = 0, y = 0;
    float r = 0, g = 0, b = 0;

    constexpr LaserPoint() = default;
    LaserPoint(const zqVertex& v)
        : x(v.x())
        , y(v.y())
        , r(v.r())
        , g(v.g())
        , b(v.b())
    {
    }
    /// The colour as 0xRRGGBB, channels limited to 0..1.
    unsigned c32() const;
};

/// Pulls the square outline into a circle by an amount of 0 to 1.
LaserPoint filter_circlefy(LaserPoint p, float amount);
/// Waves outwards along the radius, in position and brightness.
LaserPoint filter_ripple(LaserPoint p, float phase, float colourPhase, float amount);
/// Rings of brightness; phase in turns.
LaserPoint filter_rippleColor(LaserPoint p, float frequency, float phase, float amount);
/// Turns the point and mirrors it.
LaserPoint filter_rotate(LaserPoint p, float radians);
