#pragma once

#include "zqVec2.h"

#include <vector>

class zqRendererOpenlase;

/// Colours that drift through the rainbow, one turn a minute.
namespace zqRainbow {
/// Once round the rainbow, all in full light: sparks, flashes, lights of a victory.
inline const std::vector<unsigned> Colors{0xFF0000, 0xFF004D, 0xFF0099, 0xFF00E6, 0xCC00FF, 0x8000FF, 0x2A00FF,
    0x0022FF, 0x0073FF, 0x00BFFF, 0x00FFF2, 0x00FFAE, 0x00FF62, 0x00FF11, 0x3CFF00, 0x88FF00, 0xD4FF00, 0xFFDD00,
    0xFF8C00, 0xFF4000};

/// Where the drift is now, for `zqColorUtil::colorForStep`.
float step();
/// A line along the top or the bottom of the picture, in half the rainbow.
void drawEdge(zqRendererOpenlase* renderer, bool top);
/// A stroke through these points, whose colour begins at a hue and runs that many turns to its end; 1 is once round
/// the rainbow.
void drawLine(zqRendererOpenlase* renderer, const std::vector<zqVec2>& points, float hue, float turns);
} // namespace zqRainbow
