#pragma once

#include "zqFigure.h"
#include "zqWanderingTrail.h"

#include <algorithm>
#include <array>
#include <cmath>

/// Base of the figures that repeat three wandering trails in a symmetry.
class zqTrailFigure : public zqFigure
{
protected:
    zqTrailFigure(int strides, const zqVec2& room, bool countsBounces = false);

    /// A strong bass draws all trails to the middle.
    void gatherOnBass();
    /// By a frame, each trail at its own speed of 0 to 1.
    void wander(const std::array<float, 3>& speeds);

    /// `vertexAt` takes a place of the trail, and how far along it lies: 0 at the head to 1.
    template <class VertexAt> void drawTrail(const zqWanderingTrail& trail, VertexAt vertexAt)
    {
        constexpr int Pieces = 6; // of a straight line, for its colours and for a globe's surface
        const int lines = trail.lines();
        drawLine(lines * Pieces, [&](float part) {
            const int piece = int(std::lround(part * float(lines * Pieces)));
            const int line = std::min(piece / Pieces, lines - 1);
            const float way = trail.wayOn(line, float(piece - line * Pieces) / Pieces);
            return vertexAt(trail.at(way), way);
        });
    }

    std::array<zqWanderingTrail, 3> m_trails;
};
