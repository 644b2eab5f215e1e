#include "FakeGame.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqFilterManager.h"
#include "zqGamesApp.h"
#include "zqVisualizationTask.h"

#include <QGamepadManager>
#include <QSignalSpy>
#include <QTest>
#include <gtest/gtest.h>

static const std::vector<zqGameMaker> Makers{makeFake<Tennis>, makeFake<Absent>, makeFake<Memory>};

struct GamesPage : testing::Test
{
    GamesPage() { open(Makers); }
    ~GamesPage() override { page->set_isActive(false); }

    void open(const std::vector<zqGameMaker>& makers)
    {
        page = std::make_unique<zqGamesApp>(makers, nullptr);
        manager = page->gameManager();
    }
    FakeGame* game(int row) const { return static_cast<FakeGame*>(manager->model()->get(row)); }
    zqVisualizer* playing() const { return shell.core()->task()->getBaseVisualizer(); }
    bool send(QEvent::Type type, Qt::Key key, ulong time = 0) const
    {
        QKeyEvent event(type, key, Qt::NoModifier);
        event.setTimestamp(time);
        return page->eventFilter(nullptr, &event);
    }
    bool press(Qt::Key key) const { return send(QEvent::KeyPress, key); }
    QString title() const { return page->get_contentTitle(); }

    FreshSettings fresh;
    TestShell shell;
    std::unique_ptr<zqGamesApp> page;
    zqGameManager* manager = nullptr;
};

TEST_F(GamesPage, ListsTheGamesByTitle)
{
    zqGameModel model;
    FakeGame first("1", "b", nullptr), second("2", "a", nullptr), third("3", "B", nullptr), fourth("4", "a", nullptr);
    for (FakeGame* game : {&first, &second, &third, &fourth})
        model.append(game);
    EXPECT_EQ(model.games(), (QList<zqAbstractGame*>{&third, &second, &fourth, &first}));
    EXPECT_EQ(model.get(-1), nullptr);
    EXPECT_EQ(model.data(model.index(1), zqGameModel::nameRole), "a");
    EXPECT_EQ(model.data(model.index(1), zqGameModel::iconRole), "") << "no such picture";
}

TEST_F(GamesPage, PlaysTheChosenGameWhileItIsActive)
{
    manager->set_currentGameIndex(1);
    EXPECT_EQ(title(), "Absent") << "the choice waits";
    page->set_isActive(true);
    EXPECT_EQ(playing(), &game(1)->engine);
    EXPECT_EQ(title(), "Memory");

    manager->set_currentGameIndex(-1);
    EXPECT_EQ(playing(), &game(1)->engine) << "as a grid sets it while it has no rows";
    manager->set_currentGameIndex(2);
    page->next();
    EXPECT_EQ(playing(), &game(0)->engine);
    page->previous();
    EXPECT_EQ(playing(), &game(2)->engine);

    game(2)->play();
    page->set_isActive(false);
    EXPECT_EQ(playing(), nullptr);
    EXPECT_EQ(game(2)->state(), ZqGameState::Paused);
}

TEST_F(GamesPage, KnowsWhetherThereIsAGamepad)
{
    const auto plug = [](const char* change) {
        QMetaObject::invokeMethod(QGamepadManager::instance(), change, Q_ARG(int, 1));
    };
    page->set_isActive(true);
    EXPECT_FALSE(manager->get_hasGamepad());
    plug("_q_forwardGamepadConnected");
    EXPECT_TRUE(manager->get_hasGamepad());
    plug("_q_forwardGamepadDisconnected");
    EXPECT_FALSE(manager->get_hasGamepad());
}

TEST_F(GamesPage, ShowsInSilenceWhatTheUserPlays)
{
    const zqSoundLevelFilter* gate = shell.core()->filterManager()->soundLevelFilter();
    page->set_isActive(true);
    EXPECT_TRUE(gate->isResting());
    page->set_isAutoMode(true);
    EXPECT_FALSE(gate->isResting());
    page->set_isAutoMode(false);
    page->set_isActive(false);
    EXPECT_FALSE(gate->isResting());
}

TEST_F(GamesPage, HandsInputToTheActiveGame)
{
    page->set_isActive(true);
    EXPECT_FALSE(press(Qt::Key_Up)) << "not started";
    game(0)->play();
    game(0)->takeLog();
    EXPECT_TRUE(press(Qt::Key_Up));
    emit manager->gamepad()->axisLeftXChanged(0.5);
    emit manager->gamepad()->buttonPressed(zqGamepad::Up, false);
    QCoreApplication::processEvents();
    EXPECT_EQ(game(0)->takeLog(), "+Up x0.5 -Up");
    EXPECT_EQ(game(1)->takeLog(), "");
}

TEST_F(GamesPage, LetsTheStickGoInAGameThatIsLeft)
{
    page->set_isActive(true);
    emit manager->gamepad()->axisLeftXChanged(0.5);
    game(0)->takeLog();
    page->next();
    emit manager->gamepad()->axisLeftXChanged(0);
    EXPECT_TRUE(game(0)->takeLog().split(" ").contains("x0")) << "or its ship drifts when somebody plays it again";
}

TEST_F(GamesPage, TellsTheGameOnceOfAKeyThatIsHeld)
{
    page->set_isActive(true);
    game(0)->play();
    game(0)->takeLog();
    send(QEvent::KeyPress, Qt::Key_Up, 100);
    for (const ulong repeat : {600, 630}) { // as they come where nobody recognises them
        send(QEvent::KeyRelease, Qt::Key_Up, repeat);
        send(QEvent::KeyPress, Qt::Key_Up, repeat);
    }
    QTest::qWait(50);
    EXPECT_EQ(game(0)->takeLog(), "+Up");
    EXPECT_TRUE(send(QEvent::KeyRelease, Qt::Key_Up, 700));
    QTest::qWait(50);
    EXPECT_EQ(game(0)->takeLog(), "-Up");
}

TEST_F(GamesPage, KnowsWhatTheHandHolds)
{
    page->set_isActive(true);
    const auto hold = [this](int row) {
        game(row)->play();
        press(Qt::Key_Space);
        emit manager->gamepad()->buttonPressed(zqGamepad::Up, true);
        QCoreApplication::processEvents();
        EXPECT_TRUE(game(row)->takeLog().endsWith("play +Space +Up"));
    };
    hold(0);
    game(0)->pause();
    send(QEvent::KeyRelease, Qt::Key_Space);
    game(0)->play();
    EXPECT_EQ(game(0)->takeLog(), "pause -Space play") << "Up is still held";
    page->next();
    EXPECT_TRUE(game(0)->takeLog().startsWith("-Up")) << "not the next game";
    hold(1);
    page->set_isActive(false);
    EXPECT_TRUE(game(1)->takeLog().contains("-Space -Up"));
}

TEST_F(GamesPage, SilencesAKeyThatIsStillHeldWhenTheGamePauses)
{
    page->set_isActive(true);
    game(0)->play();
    press(Qt::Key_Up);
    game(0)->pause();
    QCoreApplication::processEvents();
    QKeyEvent repeat(QEvent::ShortcutOverride, Qt::Key_Up, Qt::NoModifier, {}, true);
    repeat.ignore();
    QCoreApplication::sendEvent(manager, &repeat);
    EXPECT_TRUE(repeat.isAccepted()) << "or it runs through the list of games";
}

TEST_F(GamesPage, StartsAGameWithAnyButtonAndANewMatchWithStart)
{
    page->set_isActive(true);
    game(0)->takeLog();
    EXPECT_FALSE(press(Qt::Key_Space)) << "the window may use it";
    const auto push = [this](zqGamepad::Button button) {
        emit manager->gamepad()->buttonPressed(button, true);
        emit manager->gamepad()->buttonPressed(button, false);
        QCoreApplication::processEvents();
        return game(0)->takeLog();
    };
    EXPECT_EQ(push(zqGamepad::Up), "play");
    game(0)->engine.setGameOver();
    EXPECT_TRUE(press(Qt::Key_Space));
    EXPECT_FALSE(push(zqGamepad::Up).contains("play")) << "many still fire when they lose";
    EXPECT_EQ(push(zqGamepad::Start), "reset play");
}

TEST_F(GamesPage, RemembersTheSoundSwitch)
{
    EXPECT_FALSE(game(2)->isSoundEnabled());
    page->set_soundEnabled(true);
    open(Makers);
    for (int row = 0; row < 3; ++row)
        EXPECT_TRUE(game(row)->isSoundEnabled());
    page->resetSettings();
    EXPECT_FALSE(game(0)->isSoundEnabled());
    EXPECT_EQ(game(2)->takeLog(), "") << "it starts anew when it is shown";
    EXPECT_FALSE(settings().value("gamesApp/soundEnabled").toBool());
}

TEST_F(GamesPage, LetsGamesPlayThemselvesUnderAutoplay)
{
    page->set_isActive(true);
    page->set_isAutoMode(true);
    EXPECT_EQ(playing()->visualizerName(), "Demo Player");
    EXPECT_EQ(title(), "Memory") << "the first that can";
    EXPECT_EQ(game(1)->state(), ZqGameState::Playing);
    EXPECT_TRUE(game(1)->isSoundEnabled()) << "autoplay has a sound switch of its own";
    EXPECT_FALSE(press(Qt::Key_Up));

    manager->set_currentGameIndex(1);
    EXPECT_EQ(title(), "Memory");
    page->next();
    EXPECT_EQ(title(), "Tennis");
    EXPECT_EQ(game(1)->state(), ZqGameState::Ready);
    page->next();
    EXPECT_EQ(title(), "Memory") << "round the list";

    page->set_isAutoMode(false);
    EXPECT_EQ(playing(), &game(1)->engine);
    EXPECT_EQ(game(1)->state(), ZqGameState::Ready) << "not the match of the demo";
    EXPECT_FALSE(game(1)->isSoundEnabled());
}

TEST_F(GamesPage, KeepsTheDemoOnShowWhileAutoplayChangesOnlyEffects)
{
    zqPlayMode* autoplay = page->autoPlayListener()->playMode();
    autoplay->toggle();
    page->set_isActive(true);
    EXPECT_EQ(playing(), &game(0)->engine) << "nor does it begin one";
    page->set_isAutoMode(true);
    page->set_isAutoMode(false);
    EXPECT_EQ(playing()->visualizerName(), "Demo Player");
    autoplay->reset();
    EXPECT_EQ(playing(), &game(0)->engine);
}

TEST_F(GamesPage, TakesAutoplaysStepsAtRandom)
{
    open({makeFake<Memory>, makeFake<Stacker>, makeFake<Tennis>});
    page->set_isActive(true);
    page->set_isAutoMode(true);
    const QStringList order{"Memory", "Stacker", "Tennis"};
    int stepsInOrder = 0;
    for (int step = 0; step < 40; ++step) {
        const int before = order.indexOf(title());
        page->next();
        stepsInOrder += title() == order[(before + 1) % 3];
        EXPECT_NE(title(), order[before]);
    }
    EXPECT_GT(stepsInOrder, 0);
    EXPECT_LT(stepsInOrder, 40);
    const int before = order.indexOf(title());
    page->nextInSequence();
    EXPECT_EQ(title(), order[(before + 1) % 3]);
}

TEST_F(GamesPage, ShowsTheNextGameWhenOneIsOver)
{
    page->set_isActive(true);
    page->set_isAutoMode(true);
    game(1)->engine.setGameOver();
    QCoreApplication::processEvents();
    EXPECT_EQ(title(), "Tennis");

    page->set_isAutoMode(false);
    manager->set_currentGameIndex(2);
    game(2)->play();
    game(2)->engine.setGameOver();
    QCoreApplication::processEvents();
    EXPECT_EQ(page->demoPlayer()->get_currentGame(), game(2)) << "the user's games are none of the demo's business";
}

TEST_F(GamesPage, HasNoDemoWithoutGames)
{
    open({makeFake<Absent>});
    page->set_isActive(true);
    page->set_isAutoMode(true);
    page->next();
    page->previous();
    EXPECT_EQ(title(), "");
    QTest::qWait(50);
}
