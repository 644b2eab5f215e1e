#pragma once

#include "zqFigure.h"
#include "zqWanderingTrail.h"

#include <array>

/// Base of the figures that repeat three wandering trails in a symmetry.
class zqTrailFigure : public zqFigure
{
protected:
    static constexpr int Pieces = 60; ///< of a trail's line

    zqTrailFigure(int strides, const zqVec2& room);

    /// By a frame, each trail at its own speed of 0 to 1. A strong bass draws them all to the middle.
    void wander(const std::array<float, 3>& speeds);

    std::array<zqWanderingTrail, 3> m_trails;
};
