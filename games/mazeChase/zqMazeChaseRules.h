#pragma once

#include "zqMazeWalls.h"

#include <array>

/// What the versions of the maze chase differ in.
struct zqMazeChaseRules
{
    const char* name = ""; ///< its mazes and pictures begin with it
    int mazes = 1; ///< one after the other
    zqCell start = {}; ///< of the runner
    int ghostRow = 0;

    /// A power dot turns the ghosts into prey; else it protects from them, and from traps.
    bool arePowerDotsForHunting = false;
    bool stopsToEat = false; ///< for a step at each dot
    /// Whether a lost life or a cleared maze holds play up, and the end waits for the player.
    bool hasBreaks = false;

    bool isRunnerRound = false; ///< else he has legs
    std::array<unsigned, 4> ghostColors{0xFFFF00, 0x00FFFF, 0xFF8000, 0xFF00FF}; ///< not blue, as prey is
    unsigned dotColor = 0xFFFFFF;
    int dotPoints = 8; ///< of the cloud that shows one
    zqVec2 dotRadius{0.005f, 0.005f};
    bool arePowerDotsSquare = false; ///< else they are clouds of points
    float captionHeight = 0.5f;
    unsigned captionColor = 0xFFFFFF;

    const char* dieSound = nullptr; ///< null for none, as the following
    const char* dotSound = nullptr;
    const char* powerDotSound = nullptr;
    const char* ghostSound = nullptr;
    const char* introSound = nullptr;
};

inline constexpr zqMazeChaseRules NewMazeChase = [] {
    zqMazeChaseRules rules;
    rules.name = "new";
    rules.mazes = 3;
    rules.start = {10, 1};
    rules.ghostRow = 12;
    rules.hasBreaks = true;
    rules.ghostColors = {0xFFFF00, 0x00FFFF, 0x0000FF, 0xFF00FF};
    rules.dotColor = 0xFFFF00;
    rules.dotPoints = 4;
    rules.dotRadius = zqMazeWalls::Unit;
    rules.arePowerDotsSquare = true;
    rules.dieSound = "daradaroA/daradaro_dying";
    rules.dotSound = "daradaroA/daradaro_eatingDot";
    rules.powerDotSound = "daradaroA/daradaro_eatingPowerup";
    rules.introSound = "daradaroA/introJingle";
    return rules;
}();

inline constexpr zqMazeChaseRules OldMazeChase = [] {
    zqMazeChaseRules rules;
    rules.name = "old";
    rules.start = {10, 10};
    rules.ghostRow = 8;
    rules.arePowerDotsForHunting = true;
    rules.stopsToEat = true;
    rules.isRunnerRound = true;
    rules.captionHeight = 0.05f;
    rules.captionColor = 0x00FF00;
    rules.dieSound = "mazechase/mazedie";
    rules.dotSound = "mazechase/mazechomp";
    rules.ghostSound = "mazechase/mazeeatghost";
    return rules;
}();
