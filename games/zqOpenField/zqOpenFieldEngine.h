#pragma once

#include "zqArcadeEngine.h"

/// What engines of games in an open field share.
class zqOpenFieldEngine : public zqArcadeEngine
{
    Q_OBJECT
protected:
    using zqArcadeEngine::zqArcadeEngine;

    /// The ship bursts at that place; the match goes on after a countdown, or ends without lives.
    void burstShip(const zqVec2& place, int sound, int livesLeft);
};
