#pragma once

#include "../../app/visualizers/support/Stage.h"
#include "../support/ScriptClock.h"
#include "../support/Warnings.h"

#include <gmock/gmock.h>

/// A game of the test's own scripts on the real road.
class LuaGame : public testing::Test
{
protected:
    using Engine = ScriptClock<zqLuaGameVisualizer>;

    Engine& show(const char* script = "game.lua") { return stage.show<Engine>("Test", "testgame", script); }

    Stage stage;
    Warnings warnings;
};
