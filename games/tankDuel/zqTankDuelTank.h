#pragma once

#include "zqTankDuelMaze.h"

/// A tank of either side. It drives and fires along its barrel; the hull follows.
struct zqTankDuelTank
{
    static constexpr zqVec2 Size{0.08f, 0.05f};

    zqVec2 position; ///< its middle
    zqVec2 velocity; ///< a second
    float aim = 0; ///< of the barrel, radians, counter-clockwise
    float hull = 0;
    bool dead = false;

    static zqRect boxAt(const zqVec2& position);
    zqRect box() const { return boxAt(position); }
    zqVec2 muzzle() const;
    /// Turns the hull towards the barrel, the shorter way; of the angle between them the part `lag` stays.
    void turnHull(float lag);
};

/// A tank that wanders through the maze until it sees the player, and then takes aim.
struct zqTankDuelEnemy : zqTankDuelTank
{
    /// The higher the level, 0 to 1, the farther it sees and the sooner it fires.
    zqTankDuelEnemy(const zqVec2& position, float level);

    /// True when it fires.
    bool hunt(const zqVec2& player, const zqTankDuelMaze& maze, float seconds);

    float sight;
    float secondsToFire; ///< it takes aim so long
    float aimed = 0; ///< seconds
    float untilTurn = 0; ///< seconds

private:
    void wander(const zqTankDuelMaze& maze, float seconds);
};
