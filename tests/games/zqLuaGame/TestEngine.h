#pragma once

#include "../../figures/support/Stage.h"
#include "../support/Warnings.h"
#include "zqLuaGameVisualizer.h"

#include <gmock/gmock.h>

/// A game of the test's own scripts on the real road.
class LuaGame : public testing::Test
{
protected:
    struct Engine : zqLuaGameVisualizer
    {
        using zqLuaGameVisualizer::run;
        using zqLuaGameVisualizer::zqLuaGameVisualizer;
    };

    Engine& show(const char* script = "game.lua") { return stage.show<Engine>("Test", "testgame", script); }

    Stage stage;
    Warnings warnings;
};
