#include "zqColorEffect.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float GradientTurnMs = 8000; ///< one turn of the hue circle
static constexpr float StripeStepMs = 1000; ///< a stripe moves on by its own width
static constexpr float StripeWidth = 0.04f; ///< united units
static constexpr float RainbowTurnMs = 1000;

/// Share of a length, 0 for a flat drawing.
static float fraction(float part, float whole)
{
    return whole > 0 ? part / whole : 0;
}

static unsigned colorOfHue(float degrees)
{
    return zqColorUtil::colorHSV(zqMaths::periodIntervalKeeper(degrees, 0, 360), 1, 1);
}

unsigned zqColorEffectOne::getColor(const zqVec2& point, const zqRect& rect) const
{
    const zqVec2 p = zqMaths::laserToUnitedCoords(point);
    const float along = fraction(p.x - rect.left(), rect.width());
    return colorOfHue(time / GradientTurnMs * 360 + along * float(baseColorDecay) / 2);
}

unsigned zqColorEffectTwo::getColor(const zqVec2& point, const zqRect&) const
{
    const zqVec2 p = zqMaths::laserToUnitedCoords(point);
    const float stripe = std::floor((p.x + p.y) / StripeWidth - time / StripeStepMs);
    const bool isOdd = std::fmod(std::fabs(stripe), 2.0f) == 1;
    return colorOfHue(time / GradientTurnMs * 360 + (isOdd ? float(baseColorDecay) : 0));
}

unsigned zqColorEffectThree::getColor(const zqVec2& point, const zqRect& rect) const
{
    const zqVec2 p = zqMaths::laserToUnitedCoords(point);
    const float fromTop = fraction(std::fabs(rect.top() - p.y), rect.height());
    return colorOfHue(time / RainbowTurnMs * 360 + fromTop * float(baseColorDecay));
}
