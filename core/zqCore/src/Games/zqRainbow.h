#pragma once

class zqRendererOpenlase;

/// Colours that drift through the rainbow, one turn a minute.
namespace zqRainbow {
/// Where the drift is now, for `zqColorUtil::colorForStep`.
float step();
/// A line along the top or the bottom of the picture, in half the rainbow.
void drawEdge(zqRendererOpenlase* renderer, bool top);
} // namespace zqRainbow
