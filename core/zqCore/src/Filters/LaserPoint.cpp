#include "LaserPoint.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float RippleWaves = 18; ///< radians of the wave over one laser unit
static constexpr float RippleColourWaves = 9;

static float radius(const LaserPoint& p)
{
    return std::sqrt(p.x * p.x + p.y * p.y);
}

static void dim(LaserPoint& p, float k)
{
    p.r *= k;
    p.g *= k;
    p.b *= k;
}

unsigned LaserPoint::c32() const
{
    return zqColorUtil::colorRGBf(clamp01(r), clamp01(g), clamp01(b));
}

LaserPoint filter_circlefy(LaserPoint p, float amount)
{
    const float d = radius(p);
    if (d > 0) {
        const float k = 1 - amount + amount * std::max(std::fabs(p.x), std::fabs(p.y)) / d;
        p.x *= k;
        p.y *= k;
    }
    return p;
}

LaserPoint filter_ripple(LaserPoint p, float phase, float colourPhase, float amount)
{
    const float d = radius(p);
    if (d > 0) {
        const float k = 1 + amount * std::sin(phase + RippleWaves * d) / d;
        p.x *= k;
        p.y *= k;
    }
    dim(p, 0.5f + 0.5f * std::sin(colourPhase - RippleColourWaves * d));
    return p;
}

LaserPoint filter_rippleColor(LaserPoint p, float frequency, float phase, float amount)
{
    const float wave = 0.5f + 0.5f * std::sin((radius(p) * frequency + phase) * zqMaths::TwoPi);
    dim(p, 1 - amount + amount * wave);
    return p;
}

LaserPoint filter_rotate(LaserPoint p, float radians)
{
    const float s = std::sin(radians);
    const float c = std::cos(radians);
    const float x = p.x;
    p.x = x * s + p.y * c;
    p.y = x * c - p.y * s;
    return p;
}
