#pragma once

#include "zqGrid.h"

/// What the versions of the maze chase differ in.
struct zqMazeChaseRules
{
    const char* title;
    const char* name; ///< its mazes and pictures begin with it
    int mazes; ///< one after the other
    zqCell start; ///< of the runner
    int ghostRow;

    /// A power dot turns the ghosts into prey; else it protects from them, and from traps.
    bool arePowerDotsForHunting;
    bool stopsToEat; ///< for a step at each dot
    /// Whether a lost life or a cleared maze holds play up, and the end waits for the player.
    bool hasBreaks;
    int resumeSeconds;
    bool doesRunnerTurn; ///< he faces where he goes
    unsigned dotColor;
    float captionHeight;
    unsigned captionColor;

    const char* dieSound;
    const char* dotSound;
    const char* powerDotSound; ///< null for none, as the following
    const char* ghostSound;
    const char* introSound;
};

inline constexpr zqMazeChaseRules NewMazeChase{"DARADARO A", "new", 3, {10, 1}, 12, false, false, true, 0, false,
    0xFFFF00, 0.5f, 0xFFFFFF, "daradaroA/daradaro_dying", "daradaroA/daradaro_eatingDot",
    "daradaroA/daradaro_eatingPowerup", nullptr, "daradaroA/introJingle"};
inline constexpr zqMazeChaseRules OldMazeChase{"DARADARO B", "old", 1, {10, 10}, 8, true, true, false, 3, true,
    0xFFFFFF, 0.85f, 0x00FF00, "mazechase/mazedie", "mazechase/mazechomp", nullptr, "mazechase/mazeeatghost", nullptr};
