#pragma once

#include "zqLaserAceShades.h"
#include "zqRect.h"

#include <vector>

/// A bomber that takes many shots. Its guns fire bursts.
struct zqLaserAceBoss
{
    /// Rises from below and circles the middle.
    static zqLaserAceBoss miniBoss();
    /// Comes down and sways over the whole width of the field.
    static zqLaserAceBoss superBoss();

    void update();
    bool isHitAt(const zqVec2& place) const;
    /// Not to be seen yet, but soon where the ship is.
    bool isComingFromBelow() const;

    enum class Way
    {
        Rising,
        Circling,
        Sinking,
        Climbing
    };
    struct Gun
    {
        zqVec2 place; ///< from the middle
        int countdown; ///< steps
    };

    const char* picture;
    zqLaserAceShades shades;
    zqVec2 position;
    zqVec2 velocity = {}; ///< of the last step
    Way way;
    float radius; ///< of the circle that rams
    zqRect lowerHitBox; ///< from the middle
    zqRect upperHitBox;
    std::vector<Gun> guns;
    int gunInterval; ///< steps
    int hitPoints;
    int killScore;
    float verticalSpeed = 0.02f; ///< a step
    float orbitAngle = 0; ///< radians
    std::vector<zqVec2> shotQueue = {}; ///< places of the guns that are about to fire, one a step
    bool dead = false;

private:
    void move();
};
