#pragma once

#include "zqFigure.h"
#include "zqWanderingTrail.h"

#include <array>

/// Base of the figures that repeat three wandering trails in a symmetry.
class zqTrailFigure : public zqFigure
{
protected:
    static constexpr int Pieces = 60; ///< of a trail's line

    zqTrailFigure(int strides, const zqVec2& room, bool countsBounces = false);

    /// A strong bass draws all trails to the middle.
    void gatherOnBass();
    /// By a frame, each trail at its own speed of 0 to 1.
    void wander(const std::array<float, 3>& speeds);

    std::array<zqWanderingTrail, 3> m_trails;
};
