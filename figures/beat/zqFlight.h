#pragma once

#include "zqAnimatedAngle.h"
#include "zqTurn.h"

#include <array>

/// Twelve rings that fly towards the viewer along a winding path, evenly spaced, each facing along it.
class zqFlight
{
public:
    static constexpr int Rings = 12;

    struct Ring
    {
        float depth = 0; ///< place on the path: 0 at its mouth, 1 at the far end
        bool isNew = false; ///< just begins at the far end: the time for another look
        float light = 0; ///< 0 to 1: it comes out of the dark, and fades before it is gone
        zqVec3 centre;
        zqTurn turn;

        /// A point of the ring's own plane in space.
        zqVec3 operator()(float x, float y) const { return centre + turn({x, y, 0}); }
        /// A colour as it looks at a point of the ring: darker where the ring leans towards the viewer.
        unsigned lit(unsigned color, const zqVec3& point) const;
    };
    /// How the path winds, and how deep it goes: 0 to 1.5.
    struct Path
    {
        zqAnimatedAngle bendX{0, 0.02f, 1};
        zqAnimatedAngle bendY{0.5f, 0.015f, 1};
        float depth = 1;

        /// One bend sets out the other way, the other one calms down.
        void swing(bool isSideways, float speed);
        zqVec3 at(float place) const;
    };

    zqFlight();

    /// Once a frame: all rings come nearer by a part of the path.
    void move(float way, const Path& path);

    /// The most distant one first.
    std::array<Ring, Rings> rings;
};
