#pragma once

#include "zqAbstractGame.h"
#include "zqAbstractGameVisualizer.h"

#include <QKeyEvent>

/// Writes down what the framework asks of an engine.
class TestEngine : public zqAbstractGameVisualizer
{
public:
    using zqAbstractGameVisualizer::addFireworks;
    using zqAbstractGameVisualizer::addSmoke;
    using zqAbstractGameVisualizer::setGameOver;

    QString takeLog() { return std::exchange(m_log, {}).trimmed(); }

    void onGameReset() override { log("reset"); }
    void onGamePlay() override { log("play"); }
    void onGamePause() override { log("pause"); }
    void onGameShow() override { log("show"); }
    void onGameHide() override { log("hide"); }
    void moveX(double value) override { log(QString("x=%1").arg(value)); }
    void pressKey(int key, bool pressed) override { log((pressed ? '+' : '-') + QKeySequence(key).toString()); }
    void setLevelIndex(int index) override { log(QString("level=%1").arg(index)); }
    void draw() override
    {
        ++frames;
        zqAbstractGameVisualizer::draw();
    }
    void log(const QString& entry) { m_log += entry + ' '; }

    std::atomic<int> frames{0};

private:
    QString m_log;
};

class TestGame : public zqAbstractGame
{
public:
    TestGame()
        : zqAbstractGame("test", "Test", std::make_unique<TestEngine>(),
            {{Qt::Key_Space, zqGamepad::B, "Space", "Fire"}, {Qt::Key_Left, zqGamepad::Left, "Left", "Turn Left"},
                {Qt::Key_X, zqGamepad::X},
                {Qt::Key_F1, zqGamepad::No, {}, {},
                    [this](bool pressed) {
                        stepLevel(pressed ? -1 : 0);
                    }}},
            nullptr)
    {
        m_levelList = QStringList{"a", "b", "c"};
    }

    /// Sends a key event as the window does; true when the game used it.
    bool key(QEvent::Type type, int key, Qt::KeyboardModifiers modifiers = Qt::NoModifier)
    {
        QKeyEvent event(type, key, modifiers);
        return eventFilter(this, &event);
    }

    TestEngine& engine = static_cast<TestEngine&>(*getVisualizer());
};
