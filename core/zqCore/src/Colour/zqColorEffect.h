#pragma once

#include "zqRect.h"

/// Colours the points of a drawing by their place in its rectangle, changing with time.
class zqColorEffect
{
public:
    zqColorEffect() = default;
    explicit zqColorEffect(int baseColorDecay)
        : baseColorDecay(baseColorDecay)
    {
    }
    virtual ~zqColorEffect() = default;

    /// The colour (0xRRGGBB) of a point in laser coordinates; the rectangle is in united ones.
    virtual unsigned getColor(const zqVec2& point, const zqRect& rect) const = 0;

    float time = 0; ///< milliseconds
    int baseColorDecay = 223; ///< degrees of hue over the rectangle
};

/// A gradient between two neighbouring hues across the drawing.
class zqColorEffectOne : public zqColorEffect
{
public:
    using zqColorEffect::zqColorEffect;
    unsigned getColor(const zqVec2& point, const zqRect& rect) const override;
};

/// Slanted stripes of two colours that wander through the drawing.
class zqColorEffectTwo : public zqColorEffect
{
public:
    using zqColorEffect::zqColorEffect;
    unsigned getColor(const zqVec2& point, const zqRect& rect) const override;
};

/// A rainbow by height that turns once a second.
class zqColorEffectThree : public zqColorEffect
{
public:
    using zqColorEffect::zqColorEffect;
    unsigned getColor(const zqVec2& point, const zqRect& rect) const override;
};
