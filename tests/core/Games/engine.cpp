#include "TestGame.h"
#include "zqRendererOpenlase.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

#include <future>

TEST(GameEngine, WalksThroughItsStates)
{
    TestEngine engine;
    QString changes;
    QObject::connect(&engine, &TestEngine::stateChanged, [&](zqGameState state) { changes += QString::number(state); });
    QObject::connect(&engine, &TestEngine::playingStateChanged,
        [&](zqPlayingState state) { changes += state == ZqGameState::GameOver ? "over" : "in"; });

    struct Step
    {
        const char* name;
        std::function<void()> act;
        const char* hooks;
        const char* changes;
    };
    const auto toggle = [&] {
        engine.togglePlay();
    };
    const auto gameOver = [&] {
        engine.setGameOver();
    };
    const auto show = [&] {
        engine.start();
    };
    const auto hide = [&] {
        engine.stop();
    };
    const auto reset = [&] {
        engine.reset();
    };
    for (const Step& step : {
             Step{"show", show, "show reset", ""},
             {"play", toggle, "play", "1"},
             {"pause", toggle, "pause", "2"},
             {"resume", toggle, "play", "1"},
             {"hide while playing", hide, "pause hide", "2"},
             {"show while paused", show, "show", ""},
             {"resume again", toggle, "play", "1"},
             {"lose", gameOver, "", "over"},
             {"play after the end", toggle, "reset play", "0in1"},
             {"lose again", gameOver, "", "over"},
             {"hide after the end", hide, "hide", ""},
             {"show after the end", show, "show reset", "0in"},
             {"reset", reset, "reset", ""},
             {"play again", toggle, "play", "1"},
             {"hide once more", hide, "pause hide", "2"},
             {"reset while hidden", reset, "", "0"},
         }) {
        changes.clear();
        step.act();
        EXPECT_EQ(engine.takeLog(), step.hooks) << step.name;
        EXPECT_EQ(changes, step.changes) << step.name;
    }
}

TEST(GameEngine, AnnouncesChangesUnlocked)
{
    TestEngine engine;
    bool wasFree = false;
    QObject::connect(&engine, &TestEngine::stateChanged, [&] {
        auto other = std::async(std::launch::async, [&] { const zqAbstractGameVisualizer::Lock lock(&engine); });
        wasFree = other.wait_for(std::chrono::seconds(5)) == std::future_status::ready;
    });
    {
        // Rules that run under the engine's own lock may end a game as well.
        const zqAbstractGameVisualizer::Lock lock(&engine);
        engine.togglePlay();
        EXPECT_FALSE(wasFree);
    }
    EXPECT_TRUE(wasFree);
}

TEST(GameEngine, TellsTheMainThreadWhatHappensWhileDrawing)
{
    TestGame game;
    game.set_isActive(true);
    int changes = 0;
    QObject::connect(&game, &TestGame::playingStateChanged, [&changes] { ++changes; });
    std::thread([&game] { game.engine.setGameOver(); }).join();
    EXPECT_EQ(changes, 0);
    QCoreApplication::processEvents();
    EXPECT_EQ(changes, 1);
}

TEST(GameEngine, DrawsEffectsUntilTheyAreOver)
{
    zqRendererOpenlase renderer;
    ASSERT_TRUE(renderer.init());
    TestEngine engine;
    engine.setRenderer(&renderer);
    engine.addFireworks({0, 0}, 0);
    const auto drawnPoints = [&] {
        engine.draw();
        int lit = 0;
        for (const zqVertex& point : renderer.renderFrame(30)) {
            EXPECT_TRUE(std::isfinite(point.x()) && std::isfinite(point.y()));
            lit += !point.isBlank();
        }
        return lit;
    };
    EXPECT_EQ(drawnPoints(), 0);

    engine.togglePlay();
    engine.addFireworks({0.2f, 0}, 1);
    engine.togglePlay();
    EXPECT_GT(drawnPoints(), 0);
    for (int i = 0; i < 30; ++i)
        drawnPoints();
    EXPECT_EQ(drawnPoints(), 0) << "none stands in the paused picture";
}
