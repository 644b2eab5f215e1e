#pragma once

#include "zqDirections.h"
#include "zqVec2.h"
#include "zqVectorImage.h"

// What flies in "Zurazizuv". Times are steps of the game, speeds laser units a step.

/// The player's ship: it glides on, and round the edges of the picture.
struct zqAsteroidFieldShip
{
    enum Stage
    {
        Away,
        Arriving,
        Alive,
        Exploding
    };
    static constexpr int StageSteps = 51; ///< of an arrival and an explosion

    void arrive(const zqVec2& place);
    void explode();
    /// `turn` -1 to 1, left positive.
    void steer(float turn, bool isThrusting);
    void move();
    bool isGone() const { return stage == Exploding && steps >= StageSteps; }
    zqVec2 nose() const { return polar(angle); }

    Stage stage = Away;
    int steps = 0; ///< of this stage
    zqVec2 position;
    zqVec2 velocity;
    float angle = 0.785f;
    float turn = 0; ///< radians a step
    bool isThrusting = false;
};

/// A jagged rock that splits in two, twice.
struct zqAsteroidFieldAsteroid
{
    enum Size
    {
        Small,
        Medium,
        Large
    };

    explicit zqAsteroidFieldAsteroid(Size size);

    void setSize(Size size);
    /// Takes another shape.
    void breakOff();
    void move();
    /// Crumbles to the next smaller size bit by bit; small ones vanish.
    void shrink() { isShrinking = true; }
    /// Whether a hit leaves nothing.
    bool isTiny() const;

    Size size;
    float radius; ///< less than that of its size while it shrinks
    bool isShrinking = false;
    bool dead = false;
    zqVec2 position;
    zqVec2 velocity;
    /// Of radius 1. Its colours count the pieces of its sides, from 1 on.
    zqVectorImage outline;
    static constexpr unsigned Pieces = 8; ///< of a side, whose colour changes from end to end
};

/// The saucer: the large one flies straight on, the small one stops and turns. They fire in bursts.
struct zqAsteroidFieldUFO
{
    void begin();
    void move();

    bool isActive = false;
    bool isLarge = false;
    bool isMoving = false;
    bool isFiring = false; ///< a burst that the game ends
    float radius = 0;
    zqVec2 position;
    zqVec2 velocity;
    int untilChange = 0; ///< between flying and waiting
    int untilFire = 0;
};
