#pragma once

#include "zqBarrelClimbBodies.h"

#include <array>

/// What the player sees of a level: all of a thing that is near, and less and less of it with distance. Before the
/// first look round that is next to nothing.
class zqBarrelClimbSight
{
public:
    enum Kind
    {
        Girder,
        Ladder,
        Roamer, ///< a barrel or a flame
        Star,
        PowerUp,
        KindCount
    };
    static constexpr int FullDetail = 5;

    /// Who climbs goes on seeing the girders as from the ladder's foot, and who flies only sees the star come closer.
    void lookFrom(const zqBarrelClimbPlayer& player);
    /// The level of its picture, 0 to `FullDetail`.
    int detailOf(Kind kind, const zqVec2& place) const;

private:
    static constexpr zqCell Nowhere{-100, -100};
    std::array<zqCell, KindCount> m_from{Nowhere, Nowhere, Nowhere, Nowhere, Nowhere}; ///< the player's tile, by kind
};
