#pragma once

#include "zqVec2.h"

/// Where things in a tube lie in the picture, seen from inside. The player is at depth 0, ahead is positive.
struct zqTube
{
    static constexpr float Radius = 0.85f; ///< in the picture, beside the player

    float roll = 0; ///< the angle that lies at the foot of the picture
    zqVec2 bend; ///< where the tube turns to, its length up to 1

    /// An angle counts counter-clockwise round the tube, in radians. Height 0 is the wall, 1 the middle, 2 the wall
    /// opposite.
    zqVec2 place(float angle, float depth, float height = 0) const;
    /// The bend after so many rings, for a tube that winds gently.
    static zqVec2 winding(float rings);
    /// How large things look there: 1 beside the player.
    static float size(float depth);
    /// The depth, behind the player, where the wall leaves the picture.
    static float nearest();
};
