#pragma once

#include "zqBezierCurveDrawer.h"

/// Draws digits line by line, in a colour effect that spans them all or in a plain colour. Lines of the lengths that it
/// has seen before take no new memory.
class zqDigitPen
{
public:
    /// 0 for none, or one of `zqBezierCurveDrawer::ColorEffect`.
    void setColorEffect(int effect) { m_drawer.setColorEffect(zqBezierCurveDrawer::ColorEffect(effect)); }
    /// Where there is no effect.
    void setColor(unsigned color) { m_color = color; }
    /// What the effect spans, in laser coordinates.
    void setBox(const zqRect& box);

    void add(const zqVec2& place) { m_line.front().push_back({place.x, place.y, 0, m_color}); }
    /// Draws what was added, at a part of the full brightness.
    void draw(zqRendererOpenlase* renderer, float light = 1);

private:
    zqBezierCurveDrawer m_drawer;
    zqBezierCurveDrawer::Polylines m_line{1};
    unsigned m_color = 0xFFFFFF;
    zqRect m_box{0, 0, 1, 1}; ///< in united coordinates
};
