#pragma once

#include "zqLaserAceShades.h"

/// An enemy plane. It follows no route: it flies on at its speed and turns towards a target, which moves by itself.
struct zqLaserAceGameElement
{
    /// What the planes of a kind have in common.
    struct Kind
    {
        const char* picture; ///< its nose points to the right
        const zqLaserAceShades::Palette* palette;
        float radius; ///< of the square that shots hit and the circle that rams
        float speed; ///< a step
        float turnRate; ///< radians a step
        float exitBound; ///< it has left the field when it lies farther out after it has been inside
        int hitPoints;
        int hitScore; ///< for each hit
        int killScore; ///< besides, for the last one
        bool dropsPowerup; ///< belongs to a squadron
    };
    /// Where the next planes of some types come in: one beside the other.
    struct Slots
    {
        int bigYellow = 2; ///< column
        int red = 4; ///< row or column
    };

    /// A plane of a type, by its sign in the waves.
    static zqLaserAceGameElement launch(char symbol, Slots& nextSlots);

    void update();
    /// True once, when it is about to shoot: only while it flies down.
    bool takeShot();
    /// Not to be seen yet, but soon where the ship is.
    bool isComingFromBelow() const;

    const Kind* kind;
    zqLaserAceShades shades;
    zqVec2 position;
    zqVec2 velocity; ///< of the last step
    float speed;
    float heading; ///< radians
    float turnRate;
    zqVec2 target;
    zqVec2 targetVelocity; ///< a step
    int hitPoints;
    int killScore;
    int shootCountdown; ///< steps
    int waitSteps = 0; ///< before it sets off
    bool shootRequested = false;
    bool hasEntered = false;
    bool dead = false;

private:
    explicit zqLaserAceGameElement(const Kind& kind);
    void turn();
};
