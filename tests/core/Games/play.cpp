#include "TestGame.h"
#include "zqCore.h"
#include "zqVisualizationTask.h"

#include <QDir>
#include <QTest>

#include <gtest/gtest.h>

TEST(Games, ArePlayedOnTheTask)
{
    const std::unique_ptr<zqCore> core(zqCore::create(nullptr));
    core->setStorageDir(QDir::tempPath());
    ASSERT_TRUE(core->initialize());
    core->task()->setIsShowLogo(false);

    TestGame game;
    game.set_isActive(true);
    EXPECT_EQ(core->task()->getBaseVisualizer(), &game.engine);
    game.play();
    EXPECT_TRUE(QTest::qWaitFor([&] { return game.engine.frames > 3; }, 3000));

    // The task draws meanwhile, and waits for the engine that waits for it if the order of locks is wrong.
    QObject::connect(&game.engine, &TestEngine::stateChanged, [&] { core->task()->setVisualizer(nullptr, 0); });
    game.pause();
    EXPECT_EQ(game.state(), ZqGameState::Paused);
    EXPECT_EQ(game.engine.takeLog(), "show reset play pause hide");
}
