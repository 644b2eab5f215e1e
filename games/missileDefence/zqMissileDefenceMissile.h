#pragma once

#include "zqVec2.h"

#include <vector>

/// What flies in "Zeriv Edorozi A", along a straight line, and the blast that it ends in. A blast sets off what it
/// reaches, so that chains of them run over the sky.
struct zqMissileDefenceMissile
{
    enum missileTypes
    {
        Interceptor,
        Enemy,
        Ufo
    };
    static constexpr int BlastSteps = 36;
    static constexpr float LargestBlast = 0.3f;

    /// An interceptor climbs at the same speed wherever it is aimed at, and bursts at once when that lies below it.
    static zqMissileDefenceMissile interceptor(const zqVec2& origin, const zqVec2& aim, int silo);

    bool isFlying() const { return blastAge < 0; }
    bool hasJustBurst() const { return wasFlying && !isFlying(); }
    /// Where it is, or will be in a part of a step.
    zqVec2 place(float ahead = 0) const;
    float blastRadius(float ahead = 0) const;
    /// A polygon of 16 sides; its first point comes last, too.
    std::vector<zqVec2> blastCircle(float ahead = 0) const;

    /// Moves on, bursts at the end of the way and fades.
    void step();
    void burst() { blastAge = 0; }
    /// Caught by a blast; what already bursts begins anew.
    void hit();
    /// Hits what lies within this blast: an interceptor's catches all, and again in each step, any other only what
    /// still flies.
    void catchIn(std::vector<zqMissileDefenceMissile>& missiles);

    missileTypes type;
    zqVec2 origin, aim;
    float flightSteps;
    int silo = -1; ///< that launched the interceptor
    int age = 0; ///< steps in flight
    int blastAge = -1; ///< steps; below 0 in flight
    bool wasFlying = false; ///< before the last step
    int chain = 0; ///< blasts that caught it, and what its own caught
    bool dead = false;
};
