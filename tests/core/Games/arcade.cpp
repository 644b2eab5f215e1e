#include "../../games/support/StagedEngine.h"
#include "Hail.h"
#include "zqGameCamera.h"
#include "zqSvgFontManager.h"

#include <QKeySequence>
#include <gtest/gtest.h>

class Hail : public StagedEngine<zqHailVisualizer>
{
public:
    using zqHailVisualizer::m_match;
};

TEST(ArcadeEngine, PlaysTheExampleToItsEnd)
{
    Hail game;
    game.play(1);
    EXPECT_EQ(game.caption(), "HAIL 0");
    game.m_match.score = 5;
    game.play(0.1);
    EXPECT_EQ(game.caption(), "HAIL 5") << "the line may change";
    game.togglePlay();
    game.pressKey(Qt::Key_Space, true);
    game.play(2.9);
    EXPECT_EQ(game.caption(), "LIVES 3 1");
    EXPECT_TRUE(game.m_match.shots.empty());
    game.play(0.3);
    EXPECT_EQ(game.m_match.shots.size(), 1U);
    game.m_match.ice.push_back({"ice", {0, 0}, {}});
    game.play(1);
    EXPECT_GE(game.m_match.score, 10);
    game.play(200);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "GAME OVER " + std::to_string(game.m_match.score));
    game.togglePlay();
    EXPECT_EQ(game.caption(), "LIVES 3 3");
}

/// Counts its steps; what the test wants done in one, it does.
class CountingEngine : public zqArcadeEngine
{
public:
    using zqArcadeEngine::ahead;
    using zqArcadeEngine::endMatch;
    using zqArcadeEngine::m_captions;
    using zqArcadeEngine::m_keys;
    using zqArcadeEngine::m_soundEffects;

    explicit CountingEngine(float stepSeconds = 1.0f / 30)
        : zqArcadeEngine(QString("COUNT"), stepSeconds)
    {
    }
    void startMatch() override { steps = 0; }
    void step() override
    {
        ++steps;
        if (act)
            act();
    }
    void drawField(float seconds) override { drawnSeconds += seconds; }

    int steps = 0;
    float drawnSeconds = 0;
    std::function<void()> act;
};

template <int StepsPerSecond> struct Counting : CountingEngine
{
    Counting()
        : CountingEngine(1.0f / StepsPerSecond)
    {
    }
};

TEST(ArcadeEngine, KeepsThePaceOfItsSteps)
{
    for (const int fps : {10, 25, 30, 60}) {
        StagedEngine<Counting<30>> game;
        game.togglePlay();
        game.play(10, fps);
        EXPECT_NEAR(float(game.steps), game.drawnSeconds * 30, 1) << fps;
        StagedEngine<Counting<4>> slow;
        slow.togglePlay();
        slow.play(1.4, fps);
        EXPECT_NEAR(float(slow.steps) + slow.ahead(), slow.drawnSeconds * 4, 0.01f) << fps;
    }
}

TEST(ArcadeEngine, EndsItsStepsWithPlay)
{
    StagedEngine<Counting<100>> game;
    game.act = [&] {
        game.endMatch("OVER");
    };
    game.togglePlay();
    game.play(1, 10);
    EXPECT_EQ(game.steps, 1);
    game.act = [&] {
        game.m_captions.interrupt().wait(0.5f);
    };
    game.togglePlay();
    game.play(1.2, 10);
    EXPECT_EQ(game.steps, 3);
}

TEST(ArcadeEngine, StandsStillInAPauseAndCountsDownAfterIt)
{
    StagedEngine<Counting<30>> game;
    game.togglePlay();
    game.play(1);
    const int steps = game.steps;
    const float drawn = game.drawnSeconds;
    game.pressKey(Qt::Key_Up, true);
    game.togglePlay();
    game.play(5);
    EXPECT_EQ(game.caption(), "PAUSE");
    EXPECT_EQ(game.drawnSeconds, drawn);
    game.togglePlay();
    for (const char* caption : {"3", "2", "1"}) {
        EXPECT_EQ(game.caption(), caption);
        game.play(1);
    }
    EXPECT_NEAR(game.steps, steps, 1);
    game.play(1);
    EXPECT_NEAR(game.steps, steps + 30, 1);
    EXPECT_TRUE(game.m_keys.isHeld(Qt::Key_Up)) << "nobody let it go";
}

TEST(ArcadeEngine, LeavesTimeAfterAPauseBehindATextToo)
{
    StagedEngine<Counting<30>> game;
    QString log;
    game.togglePlay();
    game.m_captions.interrupt().show("LEVEL 1", {}, 5).then([&] { log += QString::number(game.steps); });
    game.play(1);
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "LEVEL 1") << "it shows long enough";
    game.play(3.9);
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "3");
    game.play(2.9);
    EXPECT_EQ(log, "");
    game.play(0.2);
    EXPECT_EQ(log, "0") << "what follows the text isn't lost";
    EXPECT_TRUE(game.isInPlay());
}

TEST(ArcadeEngine, LetsCaptionsAccompanyPlay)
{
    StagedEngine<Counting<30>> game;
    QString log;
    game.togglePlay();
    game.m_captions.accompany().wait(1).show("SHIPS", "2", 1).then([&] { log += "ship"; });
    game.play(1.5);
    EXPECT_EQ(game.caption(), "SHIPS 2");
    EXPECT_NEAR(game.steps, 45, 1);
    game.m_captions.accompany().show("WON", {}, 0);
    game.play(5);
    EXPECT_EQ(log, "") << "something new began";
    EXPECT_EQ(game.caption(), "WON") << "until something new begins";

    game.m_captions.interrupt().show("ANEW", {}, 0).then([&] {
        game.m_captions.interrupt().then([&] { log += "a"; }).then([&] { log += "b"; });
    });
    game.play(0.2);
    EXPECT_EQ(log, "ab");
    EXPECT_TRUE(game.isInPlay());

    int rounds = 0;
    const std::function<void()> again = [&] {
        if (++rounds < 100)
            game.m_captions.interrupt().then(again);
    };
    again();
    game.play(0.1);
    EXPECT_LT(rounds, 10) << "a frame ends, even if captions begin themselves anew";
}

/// Draws a red line across the place of the captions.
class CrossedEngine : public CountingEngine
{
public:
    void drawField(float) override { m_renderer->line(-1, 0.25f, 1, 0.25f, 0xFF0000); }

    /// How many points of the line are lit in the middle of the picture.
    int pointsInTheMiddle()
    {
        draw();
        const zqVertexFrame frame = m_renderer->renderFrame(30);
        return int(std::count_if(frame.begin(), frame.end(),
            [](const zqVertex& point) { return point.r() > 0 && point.g() == 0 && std::fabs(point.x()) < 0.1f; }));
    }
};

TEST(ArcadeEngine, KeepsTheFieldOffTheTextsThatItWaitsFor)
{
    zqSvgFontManager fonts(RESOURCES_DIR);
    fonts.addFont({"Ubuntu", "ubuntu", false, 0.36f});
    StagedEngine<CrossedEngine> game;
    EXPECT_EQ(game.pointsInTheMiddle(), 0) << "the title";
    game.togglePlay();
    EXPECT_GT(game.pointsInTheMiddle(), 0);
    game.m_captions.accompany().show("LIVES 2", {}, 1);
    EXPECT_GT(game.pointsInTheMiddle(), 0) << "nothing hides in play";
    game.m_captions.cover().show("LIVES 2", {}, 1);
    EXPECT_EQ(game.pointsInTheMiddle(), 0) << "unless the game says that it can't hurt";
    game.endMatch("GAME OVER");
    EXPECT_EQ(game.pointsInTheMiddle(), 0);
}

TEST(ArcadeEngine, ShowsEffectsInTheWorldOfACamera)
{
    struct Game : CountingEngine
    {
        void step() override { addExplosion({10, 10}, 0xFF0000, 0.1f); }
        void drawField(float) override
        {
            const zqGameCamera camera(m_renderer, {10, 10});
            drawEffects();
        }
    };
    StagedEngine<Game> game;
    game.togglePlay();
    game.play(0.1);
    game.draw();
    int lit = 0;
    for (const zqVertex& point : game.getRenderer()->renderFrame(30))
        lit += !point.isBlank();
    EXPECT_GT(lit, 10);
}

TEST(ArcadeEngine, HoldsALoopInPlayOnly)
{
    enum
    {
        Thrust
    };
    StagedEngine<Counting<30>> game;
    const auto isHeard = [&game](double seconds = 0.1) {
        game.play(seconds);
        return game.m_soundEffects.isLooping(Thrust);
    };
    game.act = [&] {
        game.m_soundEffects.hold(Thrust, true);
    };
    EXPECT_FALSE(isHeard());
    game.togglePlay();
    EXPECT_TRUE(isHeard());
    game.act = nullptr;
    game.togglePlay();
    EXPECT_FALSE(isHeard());
    game.togglePlay();
    EXPECT_FALSE(isHeard()) << "the countdown after the pause";
    EXPECT_TRUE(isHeard(3));
    game.setSoundEnabled(false);
    EXPECT_FALSE(isHeard());
    game.setSoundEnabled(true);
    EXPECT_TRUE(isHeard());
    game.stop();
    EXPECT_FALSE(isHeard());
    game.start();
    game.togglePlay();
    EXPECT_TRUE(isHeard(3.2)) << "after a hidden page";
    game.endMatch("OVER");
    EXPECT_FALSE(isHeard());
    game.m_soundEffects.holdMusic(Thrust, true);
    EXPECT_TRUE(isHeard()) << "music goes on while the game is on show";
    game.stop();
    EXPECT_FALSE(game.m_soundEffects.isLooping(Thrust));
    game.start();
    game.togglePlay();
    EXPECT_FALSE(isHeard()) << "it ended with the match";
}

TEST(GameKeys, CountATapForOneStep)
{
    zqGameKeys keys;
    for (int i = 0; i < 2; ++i) {
        keys.press(Qt::Key_Left, true);
        keys.press(Qt::Key_Left, false);
    }
    EXPECT_TRUE(keys.isHeld(Qt::Key_Left));
    EXPECT_EQ(keys.x(), -1);
    keys.endStep(0.1f);
    EXPECT_FALSE(keys.isHeld(Qt::Key_Left));
    EXPECT_TRUE(keys.take(Qt::Key_Left)) << "also when asked later";
    EXPECT_FALSE(keys.take(Qt::Key_Right));
    EXPECT_EQ(keys.takeNext(), Qt::Key_Left);
    EXPECT_EQ(keys.takeNext(), 0);
}

TEST(GameKeys, CancelEachOtherOutWhenTheyAreOpposite)
{
    zqGameKeys keys;
    keys.moveStickX(-0.25f);
    EXPECT_EQ(keys.x(), -0.25f);
    keys.press(Qt::Key_Left, true);
    EXPECT_EQ(keys.x(), -1);
    keys.press(Qt::Key_Right, true);
    EXPECT_EQ(keys.x(), -0.25f) << "the stick counts again";
    EXPECT_EQ(keys.latestWay(), zqVec2(1, 0)) << "but for who turns round at once";
    keys.moveStickX(0);
    EXPECT_EQ(keys.x(), 0);
    keys.endStep(0.1f);
    keys.press(Qt::Key_Right, false);
    EXPECT_EQ(keys.x(), -1) << "the other one goes on";
    keys.press(Qt::Key_Left, false);
    keys.moveStickX(-0.25f);
    EXPECT_EQ(keys.y(), 0);
    EXPECT_EQ(keys.way(), zqVec2(-1, 0));
}

TEST(GameKeys, TakeOnePressOfAStickUntilItIsBackInTheMiddle)
{
    zqGameKeys keys;
    for (const float y : {0.3f, 0.5f, 0.35f, 0.5f, 1.0f, 0.1f, 0.9f})
        keys.moveStickY(y);
    EXPECT_TRUE(keys.isHeld(Qt::Key_Up));
    EXPECT_TRUE(keys.take(Qt::Key_Up) && keys.take(Qt::Key_Up) && !keys.take(Qt::Key_Up));
    keys.moveStickY(0);
    EXPECT_FALSE(keys.isHeld(Qt::Key_Up));
}

/// As a gamepad reports a way of the stick: first one axis, then the other.
static void push(zqGameKeys& keys, float degrees, float far = 1)
{
    const zqVec2 way = polar(degrees * zqMaths::Pi / 180, far);
    keys.moveStickX(way.x);
    keys.moveStickY(way.y);
}

static QString takePresses(zqGameKeys& keys)
{
    keys.beginStep();
    QString presses;
    while (const int key = keys.takeNext())
        presses += QKeySequence(key).toString() + ' ';
    return presses.trimmed();
}

TEST(GameKeys, PressOneArrowOfFourWays)
{
    for (const auto& [degrees, four, eight] : std::vector<std::tuple<float, const char*, const char*>>{
             {155, "Left", "Left Up"}, {115, "Up", "Left Up"}, {-65, "Down", "Right Down"}, {10, "Right", "Right"}}) {
        zqGameKeys keys;
        push(keys, degrees);
        EXPECT_EQ(takePresses(keys), eight) << degrees;
        zqGameKeys grid;
        grid.setFourWays();
        push(grid, degrees);
        EXPECT_EQ(takePresses(grid), four) << degrees;
    }

    zqGameKeys keys;
    keys.setFourWays();
    for (const float degrees : {0, 60, 20, 44, 46})
        push(keys, degrees);
    EXPECT_EQ(takePresses(keys), "Right Up Right") << "what is still held after a slip counts anew";
}

TEST(GameKeys, TellAStickFromAKey)
{
    zqGameKeys keys;
    keys.setStickPush(0.6f);
    push(keys, 0, 0.5f);
    EXPECT_EQ(takePresses(keys), "");
    EXPECT_EQ(keys.turn(), 0.25f) << "half as fast as a key";
    push(keys, 0, 0.7f);
    keys.press(Qt::Key_A, true);
    EXPECT_EQ(keys.takeNextKey(), Qt::Key_A) << "a stick isn't any key";
    EXPECT_EQ(keys.takeNextKey(), 0);
    push(keys, 90, 0.7f);
    EXPECT_FALSE(keys.takeKey(Qt::Key_Up));
    keys.press(Qt::Key_Left, true);
    EXPECT_EQ(keys.turn(), -1);
    zqGameKeys blocks;
    blocks.setStickPush(0.2f, 0.4f);
    for (const float degrees : {0, 90})
        push(blocks, degrees, 0.3f);
    EXPECT_EQ(takePresses(blocks), "Right");
}

TEST(GameKeys, WaitBehindATextWhileTheyAreHeld)
{
    for (const bool doWait : {false, true}) {
        zqGameKeys keys;
        if (doWait)
            keys.setHeldKeysWait();
        for (const bool isPressed : {true, false, true})
            keys.press(Qt::Key_Space, isPressed);
        for (const bool isPressed : {true, false})
            keys.press(Qt::Key_Left, isPressed);
        keys.dropPresses();
        keys.dropPresses();
        EXPECT_EQ(keys.takeNext(), doWait ? int(Qt::Key_Space) : 0);
        EXPECT_EQ(keys.takeNext(), 0) << "once, and no key that was let go";
    }
}

TEST(GameKeys, RepeatWhileTheyAreHeld)
{
    zqGameKeys keys;
    const auto steps = [&](int count, float first) {
        QString fired;
        for (int i = 0; i < count; ++i) {
            if (keys.repeats(Qt::Key_Space, 0.25f, first))
                fired += QString::number(i) + ' ';
            keys.endStep(0.1f);
        }
        return fired.trimmed();
    };
    EXPECT_EQ(steps(5, 0), "");
    keys.press(Qt::Key_Space, true);
    EXPECT_EQ(steps(11, 0), "0 3 5 8 10") << "four times a second in the mean";
    keys.press(Qt::Key_Space, false);
    EXPECT_EQ(steps(5, 0), "");
    keys.press(Qt::Key_Space, true);
    EXPECT_EQ(steps(9, 0.5f), "0 5 8");
    keys.press(Qt::Key_Space, false);
    keys.press(Qt::Key_Space, true);
    EXPECT_EQ(steps(2, 0.5f), "0") << "a new press";
}
