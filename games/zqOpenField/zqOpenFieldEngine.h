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
    /// Also in a pause and the countdown after it. Before a ship comes and when the last is lost, captions need the
    /// middle.
    bool isShipThere() const { return !m_captions.isInterrupting() && playingState() != ZqGameState::GameOver; }
};
