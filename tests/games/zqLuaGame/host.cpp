#include "TestEngine.h"
#include "zqAbstractGame.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <QTemporaryDir>
#include <QThread>

#include <fstream>
#include <sys/stat.h>

using testing::ElementsAre;
using testing::HasSubstr;

static std::vector<std::string> takeWarnings()
{
    std::vector<std::string> texts;
    for (const QString& text : Warnings::take())
        texts.push_back(text.toStdString());
    return texts;
}

static void waitFor(const zqVisualizer& engine)
{
    while (!engine.isReady())
        QThread::msleep(1);
}

TEST_F(LuaGame, FollowsTheEngine)
{
    auto made = std::make_unique<Engine>("Test", "testgame", "game.lua");
    Engine& engine = *made;
    zqAbstractGame game("test", "Test", std::move(made), {{Qt::Key_Left}, {Qt::Key_F1}}, nullptr);

    const auto send = [&game](QEvent::Type type, int key) {
        QKeyEvent event(type, key, Qt::NoModifier);
        return game.eventFilter(nullptr, &event);
    };
    game.reset();
    game.set_isActive(true);
    EXPECT_FALSE(send(QEvent::KeyPress, Qt::Key_Left));
    waitFor(engine);
    game.play();
    EXPECT_TRUE(send(QEvent::KeyPress, Qt::Key_Left));
    EXPECT_TRUE(send(QEvent::KeyPress, Qt::Key_F1)) << "the script has no function for it";
    game.pause();
    game.reset();
    EXPECT_TRUE(engine.run("assert(calls == 'InitVis OnReset OnStart OnKeyLeft+ OnStop OnReset ', calls)", "test"));
    stage.core->task()->setVisualizer(nullptr, 0);
}

TEST_F(LuaGame, LoadsWhileTheWindowAndTheBeamGoOn)
{
    const QTemporaryDir folder;
    const QByteArray gate = folder.filePath("gate").toLocal8Bit();
    ASSERT_EQ(mkfifo(gate, 0600), 0);
    qputenv("GATE", gate);
    Engine engine("Test", "testgame", "slow.lua");
    stage.core->task()->setVisualizer(&engine, 0);
    engine.togglePlay();
    EXPECT_LT(stage.nextFrame().size(), 300u) << "short dark frames, until there is a picture";
    EXPECT_FALSE(engine.isReady());

    std::ofstream(gate.constData());
    waitFor(engine);
    EXPECT_TRUE(engine.run("assert(calls == 'InitVis OnReset OnStart ', calls)", "test"));
    stage.core->task()->setVisualizer(nullptr, 0);
}

TEST_F(LuaGame, TurnsSticksIntoKeys)
{
    Engine& engine = show();
    for (const auto& [value, calls] : std::vector<std::pair<double, std::string>>{
             {-0.21, "OnKeyLeft+ "}, {-0.5, ""}, {-0.2, "OnKeyLeft- "}, {0.2, ""}, {1, "OnKeyRight+ "}}) {
        engine.run("calls = ''", "test");
        engine.moveX(value);
        EXPECT_TRUE(engine.run("assert(calls == '" + calls + "', calls)", "test")) << value;
    }
}

TEST_F(LuaGame, ReadsSharedFilesFirst)
{
    const Engine& engine = show();
    EXPECT_THAT(engine.readResourceFile("Data/Tick.lua"), HasSubstr("class \"Tick\""));
    EXPECT_EQ(engine.readResourceFile("Data/marked.lua"), "marked = true\n") << "no byte order mark, no zero";
    takeWarnings();
    EXPECT_EQ(engine.readResourceFile("Data/none.lua"), "");
    EXPECT_THAT(takeWarnings(), ElementsAre(HasSubstr("Can't open \":/testgame/Data/none.lua\"")));
}

TEST_F(LuaGame, SurvivesFaultyScripts)
{
    takeWarnings();
    Engine& engine = show();
    EXPECT_THAT(takeWarnings(), ElementsAre(HasSubstr("Data/broken.lua:2:")));
    EXPECT_TRUE(engine.run("assert(marked and not before and calls ~= '')", "test")) << "the others went on";

    stage.play(0.5);
    EXPECT_THAT(takeWarnings(), ElementsAre(HasSubstr("no picture"))) << "once, not in every frame";
    engine.run("function OnKeyUp() error('no way') end", "test");
    engine.pressKey(Qt::Key_Up, true);
    EXPECT_THAT(takeWarnings(), ElementsAre(HasSubstr("OnKeyUp")));
    engine.run("function Handler(message) return 'Handled: ' .. message end", "test");
    engine.pressKey(Qt::Key_Up, true);
    EXPECT_THAT(takeWarnings(), ElementsAre(HasSubstr("Handled: ")));
}

TEST_F(LuaGame, StaysDarkWhenItsEntryScriptFails)
{
    takeWarnings();
    stage.show<zqLuaGameVisualizer>("Test", "testgame", "faulty.lua").togglePlay();
    stage.play(0.5);
    EXPECT_THAT(takeWarnings(), ElementsAre(HasSubstr("defective")));
}
