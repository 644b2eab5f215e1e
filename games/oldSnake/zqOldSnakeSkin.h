#pragma once

#include "zqGrid.h"

#include <deque>

class zqRendererOpenlase;

/// The outline of a snake on a board whose edges meet: it leaves on one side and enters on the other.
namespace zqOldSnakeSkin {
/// `path` leads from the head's cell to the tail's, each beside the one before; the skin begins and ends so many cells
/// further in. The nose shines white.
void draw(zqRendererOpenlase* renderer, const std::deque<zqCell>& path, float fromHead, float fromTail, unsigned color,
    int boardSide, const zqTiles& tiles);
} // namespace zqOldSnakeSkin
