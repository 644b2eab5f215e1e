#include "TestGame.h"

#include <QCoreApplication>
#include <QGamepadManager>
#include <gtest/gtest.h>

class GameInput : public testing::Test
{
protected:
    GameInput()
    {
        QObject::connect(game.gamepadCtrl(), &zqGamepadCtrl::keyPressed,
            [this](int key, bool pressed) { game.engine.pressKey(key, pressed); });
        game.set_isActive(true);
        game.engine.takeLog();
    }

    QString press(zqGamepad::Button button, bool pressed = true)
    {
        game.gamepadCtrl()->pressButton(button, pressed);
        return game.engine.takeLog();
    }

    TestGame game;
};

TEST_F(GameInput, ReachesAPlayingGameOnly)
{
    EXPECT_FALSE(game.key(QEvent::KeyPress, Qt::Key_Left));
    game.play();
    EXPECT_TRUE(game.key(QEvent::KeyPress, Qt::Key_Left));
    EXPECT_TRUE(game.key(QEvent::KeyRelease, Qt::Key_Left, Qt::KeypadModifier));
    EXPECT_FALSE(game.key(QEvent::KeyPress, Qt::Key_Left, Qt::ControlModifier));
    EXPECT_TRUE(game.key(QEvent::KeyPress, Qt::Key_A)) << "the window must not hear a slip of the finger";
    EXPECT_EQ(game.engine.takeLog(), "play +Left -Left +A");
}

TEST_F(GameInput, TurnsGamepadButtonsIntoKeys)
{
    EXPECT_EQ(press(zqGamepad::B), "play") << "any button starts";
    EXPECT_EQ(press(zqGamepad::B, false), "-Space");
    EXPECT_EQ(press(zqGamepad::Left), "+Left");
    EXPECT_EQ(press(zqGamepad::Y), "") << "no key";
    EXPECT_EQ(press(zqGamepad::Start), "pause");
    EXPECT_EQ(press(zqGamepad::Select), "play");
    EXPECT_EQ(game.gamepadCtrl()->buttonDescriptions(), (QStringList{"Left", "Turn Left", "B", "Fire"}));
}

TEST_F(GameInput, TakesAnyButtonWhereAnyKeyWillDo)
{
    zqAbstractGame anyKey("any", "Any", std::make_unique<TestEngine>(),
        {{Qt::Key_Space, zqGamepad::B, "Any Key", "Jump"}, {Qt::Key_Space, zqGamepad::Others}}, nullptr);
    int spaces = 0;
    QObject::connect(
        anyKey.gamepadCtrl(), &zqGamepadCtrl::keyPressed, [&](int key, bool) { spaces += key == Qt::Key_Space; });
    anyKey.play();
    for (const auto button : {zqGamepad::B, zqGamepad::Y, zqGamepad::Left})
        anyKey.gamepadCtrl()->pressButton(button, true);
    EXPECT_EQ(spaces, 3);
    EXPECT_EQ(anyKey.gamepadCtrl()->buttonDescriptions(), (QStringList{"B", "Jump"}));
}

TEST_F(GameInput, HandsOnSticksAndLevels)
{
    game.moveX(-0.5);
    EXPECT_EQ(game.engine.takeLog(), "x=-0.5");
    game.play();
    game.key(QEvent::KeyPress, Qt::Key_F1);
    EXPECT_EQ(game.get_levelIndex(), 2) << "round the end";
    EXPECT_EQ(game.engine.takeLog(), "play level=2");
}

TEST_F(GameInput, PlaysNoUnknownSounds)
{
    zqSoundEffects sounds;
    sounds.play(7);
    sounds.stop(7);
    sounds.setLoops(7, zqQSound::EndlessLoops);
    EXPECT_EQ(sounds[7], nullptr);

    sounds.insert(1, "/no/such/file.wav");
    sounds.play(1);
    QCoreApplication::processEvents();
    EXPECT_FALSE(sounds[1]->isPlaying());
}

/// What the games hear of controllers, which come and go as Qt's manager tells it.
class Controllers : public testing::Test
{
protected:
    Controllers()
    {
        const auto log = [this](const QString& text) {
            heard += text + " ";
        };
        QObject::connect(&gamepad, &zqGamepad::axisLeftXChanged, [=](double x) { log("x" + QString::number(x)); });
        QObject::connect(&gamepad, &zqGamepad::buttonPressed,
            [=](zqGamepad::Button button, bool pressed) { log((pressed ? "+" : "-") + QString::number(button)); });
        gamepad.update_isActive(true);
    }
    ~Controllers() override
    {
        for (const int id : manager->connectedGamepads())
            plug(id, false);
    }

    void plug(int id, bool isIn) const
    {
        QMetaObject::invokeMethod(
            manager, isIn ? "_q_forwardGamepadConnected" : "_q_forwardGamepadDisconnected", Q_ARG(int, id));
    }
    QString takeHeard() { return std::exchange(heard, {}).trimmed(); }

    QGamepadManager* manager = QGamepadManager::instance();
    zqGamepad gamepad;
    QString heard;
};

TEST_F(Controllers, LetGoWhenOneIsPulledOutOrPluggedIn)
{
    const auto hold = [this] {
        emit manager->gamepadAxisEvent(1, QGamepadManager::AxisLeftX, 1);
        emit manager->gamepadButtonPressEvent(1, QGamepadManager::ButtonB, 1);
    };
    plug(1, true);
    hold();
    EXPECT_EQ(takeHeard(), "x1 +32");
    plug(2, true);
    EXPECT_EQ(takeHeard(), "x0 -32") << "or the first player's ship would fly and fire for ever";
    hold();
    takeHeard();
    plug(1, false);
    EXPECT_EQ(takeHeard(), "x0 -32") << "as with an empty battery";
}
