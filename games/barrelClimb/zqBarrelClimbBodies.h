#pragma once

#include "zqBarrelClimbLevel.h"

/// What moves in a level of "Zode Vavive". Each `move` is a step of the rules, speeds are laser units a step.

/// The figure that the player steers. Girders bear it, but don't hold it up from below.
struct zqBarrelClimbPlayer
{
    enum Mode
    {
        Grounded,
        Airborne,
        Climbing,
        Flying
    };
    /// What the player wants: -1, 0 or 1 each way.
    struct Wish
    {
        int x = 0;
        int y = 0;
        bool jumps = false;
        int later = x; ///< of two opposite sides: that counts in the air, on the ground they hold each other up
    };
    static constexpr int Hits = 5; ///< that only hurt

    zqVec2 position; ///< of its feet
    zqVec2 velocity;
    Mode mode = Airborne;
    zqCell facing{0, -1}; ///< to a side, away (up) or towards us
    int hitsLeft = Hits;
    int hitSteps = 0; ///< of the red flash
    int shieldSteps = 0;
    int flightSteps = 0;
    int walkSteps = 0; ///< all that it has walked

    void move(const Wish& wish, const zqBarrelClimbLevel& level);
    /// Where it will be so many steps on, if nothing but the picture's edge stops it.
    zqVec2 placeIn(float steps) const;
    /// Changes with every foot or hand that it sets.
    int stride() const;
    bool touches(const zqRect& body) const;

private:
    void look(const Wish& wish);
    void fly(const Wish& wish);
    void climb(const Wish& wish, const zqRect& ladder, const zqBarrelClimbLevel& level);
    void walk(const Wish& wish, const zqBarrelClimbLevel& level);
};

/// Rolls where the girders send it, drops at the sides of the picture, and comes back at the top.
struct zqBarrelClimbBarrel
{
    static constexpr float Radius = 0.04f;

    zqVec2 position; ///< its lowest point
    zqVec2 velocity{0, -0.01f};
    float angle = 0; ///< radians, counter-clockwise
    int spin = 0; ///< 1 counter-clockwise, as it has rolled last
    bool isActive = true; ///< else neither seen nor felt until it comes back
    bool isDropping = false; ///< past the girder that it has just left
    int driftSteps = 0; ///< without gravity

    /// `direction` is -1 while time runs backwards.
    void move(int direction, const zqBarrelClimbLevel& level);
    void drift(int steps);
    zqVec2 centre() const { return position + zqVec2(0, Radius); }
    zqRect box() const { return {position.x - Radius, position.y, 2 * Radius, 2 * Radius}; }

private:
    void stayInPicture(bool isRising);
};

/// Floats through girders: it wanders, or goes for the player.
struct zqBarrelClimbFlame
{
    static constexpr float Radius = 0.04f;

    char kind; ///< as in the map
    zqVec2 position; ///< its middle
    float speed; ///< part of the highest
    zqVec2 target = {};
    zqVec2 velocity = {}; ///< of its drift
    int driftSteps = 0;

    void move(int direction, const zqVec2& player);
    void drift(int steps);
    zqRect box() const { return {position.x - Radius, position.y - Radius, 2 * Radius, 2 * Radius}; }

    static float randomSpeed();
};
