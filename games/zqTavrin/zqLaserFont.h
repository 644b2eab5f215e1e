#pragma once

#include "zqRect.h"

class QString;
class zqRendererOpenlase;

namespace zqTavrin {

/// Letters of straight lines in cells of 30 by 50, a third of the points of the program's other fonts. There are A to
/// Z, digits, full stop and square brackets; any other character leaves a gap.
class zqLaserFont
{
public:
    explicit zqLaserFont(float scale = 0.5f)
        : m_scale{scale, scale}
    {
    }
    explicit zqLaserFont(const zqVec2& scale)
        : m_scale(scale)
    {
    }

    /// Draws a text whose lower left corner lies here.
    void draw(zqRendererOpenlase* renderer, const zqVec2& corner, const QString& text, unsigned colour) const;
    void drawCentred(zqRendererOpenlase* renderer, const zqVec2& centre, const QString& text, unsigned colour) const;
    /// The box of a text at (0, 0).
    zqRect getStringAABB(const QString& text) const;

private:
    zqVec2 m_scale; ///< of a cell's units
};

} // namespace zqTavrin
