#pragma once

#include "zqGrid.h"

/// A peg. Its colour tells what it is worth.
struct zqPegsGameElement
{
    static constexpr int Red = 16; ///< colour of the targets
    static constexpr int FirstColor = 4; ///< violet, among those of the rainbow

    zqCell cell;
    int color = 0; ///< counted from violet through the rainbow
    bool isHit = false; ///< by a ball that still flies, or until it goes
    int untilRemoval = 0; ///< steps; 0: it stays
    int ring = 0; ///< steps that a ring still closes in on it after a hit
    bool dead = false;

    zqVec2 place() const;
    bool isRed() const { return color == Red; }
    /// The colour of its upper half, and what its lower one runs into.
    unsigned topColor() const;
    unsigned footColor() const;
    /// Two colours further, as far as they go. Nothing but a target is red.
    void brighten();
};

/// The pegs of a level, thrown by chance: clusters around red ones, mostly in mirrored pairs. They come row by row from
/// the lowest on, to the right and back again.
std::vector<zqPegsGameElement> setUpLevel(int level);
