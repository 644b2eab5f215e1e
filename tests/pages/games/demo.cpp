#include "FakeGame.h"
#include "TestShell.h"
#include "zqDemoPlayerVisualizer.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QJsonObject>
#include <gtest/gtest.h>

static zqDemoPlayerConfig configOf(const char* json)
{
    zqDemoPlayerConfig config;
    EXPECT_TRUE(config.parseConfig(QJsonDocument::fromJson(json)));
    return config;
}

TEST(DemoConfig, LeavesOutWhatIsMalformed)
{
    const zqDemoPlayerConfig config = configOf(R"([7, {"title": "No controls"},
        {"title": "Castle", "controls": [{"key": "Up", "prob": 1, "dur": 1, "dur_var": 0}]},
        {"title": "Castle", "start_seq": ["Return", "Jump", 3], "controls": [4,
            {"key": "Left", "prob": 1, "dur": 1},
            {"key": "left", "prob": 0.5, "dur": "long", "dur_var": 0.25}]}])");
    EXPECT_EQ(config.getDemoConfig("No controls").title, "");
    const zqDemoEntry castle = config.getDemoConfig("Castle");
    EXPECT_EQ(castle.startSequence, std::vector<int>{Qt::Key_Return});
    ASSERT_EQ(castle.controls.size(), 1U);
    EXPECT_EQ(castle.controls[0].key, 0);
    EXPECT_EQ(castle.controls[0].probability, 0.5f);
    EXPECT_EQ(castle.controls[0].duration, 0) << "a tap";
    EXPECT_FALSE(zqDemoPlayerConfig().parseConfig(QJsonDocument(QJsonObject())));
    EXPECT_FALSE(zqDemoPlayerConfig().loadConfiguration("/no/such/file"));
}

TEST(DemoConfig, OfTheProgramNamesRealKeys)
{
    const zqDemoPlayerConfig config(":/config/demoPlayerConfig.json");
    for (const char* title : {"Memory", "Tennis", "Tunnel Jumper"}) {
        const zqDemoEntry entry = config.getDemoConfig(title);
        EXPECT_FALSE(entry.controls.empty()) << title;
        for (const zqDemoEntry::Control& control : entry.controls)
            EXPECT_NE(control.key, 0) << title;
    }
}

struct DemoPlayer : testing::Test
{
    ~DemoPlayer() override { shell.core()->task()->setVisualizer(nullptr, 0); }

    void show(const char* json)
    {
        player.init({&castle, &arena}, configOf(json));
        shell.core()->task()->setVisualizer(&player, 0);
        castle.takeLog();
    }
    void play(double seconds)
    {
        for (double time = 0; time < seconds; time += 0.033)
            player.step();
    }

    TestShell shell;
    FakeGame castle{"1", "Castle", nullptr};
    FakeGame arena{"2", "Arena", nullptr};
    zqDemoPlayerVisualizer player;
};

TEST_F(DemoPlayer, HoldsKeysAsLongAsItIsTold)
{
    show(R"([{"title": "Castle", "controls": [{"key": "Up", "prob": 1, "dur": 0, "dur_var": 0},
        {"key": "Left", "prob": 1, "dur": 0.08, "dur_var": 0}, {"key": "B", "prob": 0, "dur": 0, "dur_var": 0}]}])");
    play(0.13);
    EXPECT_EQ(castle.takeLog(), "+Up +Left -Up +Up -Up +Up -Left -Up +Up +Left");
    shell.core()->task()->setVisualizer(nullptr, 0);
    EXPECT_EQ(castle.takeLog(), "-Up -Left pause hide");
}

TEST_F(DemoPlayer, LeavesAGameAtThePlayersLevel)
{
    castle.set_levelIndex(2);
    show(R"([{"title": "Castle", "controls": []}, {"title": "Arena", "controls": []}])");
    castle.set_levelIndex(5); // by a key
    player.keyRight(true);
    EXPECT_EQ(castle.get_levelIndex(), 2);
}

TEST_F(DemoPlayer, PressesAsOftenAsItIsTold)
{
    show(R"([{"title": "Castle", "controls": [{"key": "Up", "prob": 0.3, "dur": 0.01, "dur_var": 0.02}]}])");
    play(33);
    const int presses = castle.takeLog().count('+');
    EXPECT_GT(presses, 200);
    EXPECT_LT(presses, 400);
}

TEST_F(DemoPlayer, ChangesTheGameEveryMinute)
{
    show(R"([{"title": "Castle", "controls": []}, {"title": "Arena", "controls": []}])");
    const auto shownAfter = [&](double seconds) {
        play(seconds);
        QCoreApplication::processEvents();
        return player.get_currentGame()->title();
    };
    EXPECT_EQ(shownAfter(59), "Castle");
    EXPECT_EQ(shownAfter(2), "Arena");
    EXPECT_EQ(castle.state(), ZqGameState::Ready);
    EXPECT_EQ(arena.state(), ZqGameState::Playing);
    EXPECT_EQ(shownAfter(30), "Arena");
    player.keyRight(true);
    EXPECT_EQ(shownAfter(27), "Castle");
    EXPECT_EQ(shownAfter(3), "Arena") << "a change by hand gives no new minute";
}

TEST_F(DemoPlayer, ComesBackFromBelowAnotherLayerWithAGameThatIsLoaded)
{
    show(R"([{"title": "Castle", "controls": []}, {"title": "Arena", "controls": []}])");
    EXPECT_FALSE(arena.engine.isPrepared) << "nothing is read before it is needed";
    FakeGame::Engine pattern;
    shell.core()->task()->setVisualizer(&pattern, 1);
    player.keyRight(true);
    shell.core()->task()->setVisualizer(nullptr, 1);
    EXPECT_EQ(arena.state(), ZqGameState::Playing);
    EXPECT_TRUE(arena.engine.isPrepared);
}
