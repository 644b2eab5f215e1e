#pragma once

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
        zqVec3 centre;
        zqTurn turn;

        /// A point of the ring's own plane in space.
        zqVec3 operator()(float x, float y) const { return centre + turn({x, y, 0}); }
    };
    /// How the path winds, in radians, and how deep it goes: 0 to 1.5.
    struct Path
    {
        float bendX = 0;
        float bendY = 0;
        float depth = 1;

        zqVec3 at(float place) const;
    };

    zqFlight();

    /// Once a frame: all rings come nearer by a part of the path.
    void move(float way, const Path& path);

    /// The most distant one first.
    std::array<Ring, Rings> rings;
};
