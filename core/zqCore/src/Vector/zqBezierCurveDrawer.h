#pragma once

#include "openlase.h"
#include "zqBezierCurveFrame.h"

#include <vector>

class zqRendererOpenlase;

/// Turns vector drawings into polylines and draws them, in their own colours or through a colour effect.
class zqBezierCurveDrawer
{
public:
    using Polylines = std::vector<std::vector<OLPoint>>;
    enum ColorEffect
    {
        NoEffect = 0,
        Gradient = 1,
        Stripes = 2,
        Rainbow = 3
    };

    /// An unknown value keeps the current effect.
    void setColorEffect(const ColorEffect& effect);
    ColorEffect colorEffect() const { return m_colorEffect; }

    /// One polyline per path, in laser coordinates; points outside the picture are left out. With `safe`, at most
    /// 4000 points in all: once they are taken, every further polyline keeps only its first one.
    Polylines getDrawingData(const zqBezierCurveObject& object, bool safe) const;
    Polylines getDrawingData(const zqBezierCurveFrame& frame, bool safe) const;
    /// One Bezier strip per path: a start, then two controls and an end for each curve.
    Polylines getBezierData(const zqBezierCurveObject& object, bool safe) const;

    /// Draws each path as one line strip. A colour effect spans the whole drawing and moves with time.
    void innerDraw(zqRendererOpenlase* renderer, const zqBezierCurveObject& object) const;
    void innerDraw(zqRendererOpenlase* renderer, const zqBezierCurveFrame& frame) const;
    /// The same for polylines made before; the rectangle around them is in united coordinates.
    void innerDraw(zqRendererOpenlase* renderer, const Polylines& lines, const zqRect& unitedDim) const;

private:
    ColorEffect m_colorEffect = NoEffect;
};
