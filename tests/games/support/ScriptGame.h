#pragma once

#include "../../figures/support/Stage.h"

#include <gtest/gtest.h>

/// A script game on show, not yet started. Its tests run scripts inside it; `game` there is the newest world.
template <class Visualizer> class ScriptGame : public testing::Test
{
protected:
    struct Engine : Visualizer
    {
        using Visualizer::run;
    };

    ScriptGame()
    {
        expect(R"(
            local World = Game.World
            function Game.World() game = World() return game end
        )");
        engine.reset();
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    void expectSounds()
    {
        expect(R"(
            for _, path in pairs(Game.sounds) do
                assert(io.open(zqCore.instance():resourceDir():toStdString() .. "/sound/" .. path)):close()
            end
        )");
    }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};
