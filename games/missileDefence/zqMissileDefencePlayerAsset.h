#pragma once

#include "zqVec2.h"

#include <vector>

static constexpr float Ground = -1;

/// A silo or a city on the ground. A silo falls at the first hit, a city at the fourth.
struct zqMissileDefencePlayerAsset
{
    enum playerTypes
    {
        Silo,
        City
    };
    enum State
    {
        Idle,
        Firing, ///< its interceptor is on its way, or bursts
        Destroyed, ///< burning
        Dead
    };
    static constexpr int FullSilo = 10;

    bool isStanding() const { return state < Destroyed; }
    bool canFire() const { return type == Silo && state == Idle && missiles > 0; }
    /// Where a missile hits it.
    bool holds(const zqVec2& place) const;
    /// From its left end on the ground to its right one; each hit lowers a city's roofs.
    std::vector<zqVec2> cityOutline() const;

    void hit();
    void step();

    playerTypes type;
    float x; ///< of its middle
    State state = Idle;
    int missiles = FullSilo;
    int lives = 3;
    int burningSteps = 0; ///< left
};
