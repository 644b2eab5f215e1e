#pragma once

#include "zqGrid.h"

class zqRendererOpenlase;

/// What the snake of "Serpent B" collects: its food, or a coin that lies there for a while.
struct zqSerpentPickup
{
    enum Kind
    {
        Target,
        Shrink,
        Slow,
        ExtraLife
    };

    Kind kind = Target;
    zqCell cell;
    float secondsLeft = 0; ///< of a coin; 0: there is none

    /// One that lies beyond the picture shows at its rim, in the direction where it lies.
    /// `pulse` goes from 0 to 1 and back: colours change with it and coins spin.
    void draw(zqRendererOpenlase* renderer, const zqVec2& eye, float pulse) const;
};
