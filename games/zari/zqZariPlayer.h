#pragma once

#include "zqZariCave.h"

/// The figure that the player steers through a cave. It falls unless it flies.
struct zqZariPlayer
{
    struct Wish
    {
        int x = 0; ///< -1, 0 or 1
        bool flies = false;
    };
    static constexpr zqVec2 HalfSize{0.05f, 0.15f};

    int screen = 0;
    zqVec2 position{-0.7f, 0.3f}; ///< its middle
    float speed = 0; ///< upwards, a second
    float lift = 0; ///< upwards, a second and second; it dies away after a flight
    int facing = 1; ///< -1 to the left
    float stride = 0; ///< radians
    bool isStanding = false;

    /// A step; true when it touches what kills.
    bool move(const Wish& wish, const zqZariCave& cave);
    zqVec2 feet() const { return position - zqVec2(0, HalfSize.y); }
    bool touches(const zqZariEnemy& enemy) const;

private:
    void changeScreen(int last);
};
