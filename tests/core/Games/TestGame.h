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
    using zqAbstractGameVisualizer::countdown;
    using zqAbstractGameVisualizer::m_countdownTimer;
    using zqAbstractGameVisualizer::setGameOver;
    using zqAbstractGameVisualizer::showMessage;
    using zqAbstractGameVisualizer::startCountdown;

    float playTime()
    {
        const Lock lock(this);
        return m_playTime;
    }
    QString takeLog() { return std::exchange(m_log, {}).trimmed(); }

    void onGameReset() override { log("reset"); }
    void onGamePlay() override { log("play"); }
    void onGamePause() override { log("pause"); }
    void onGameShow() override { log("show"); }
    void onGameHide() override { log("hide"); }
    void onCountdown(int seconds) override { log(QString::number(seconds)); }
    void moveX(double value) override { log(QString("x=%1").arg(value)); }
    int levelIndex() const override { return level; }
    QStringList levelList() const override { return levels; }
    void setLevelIndex(int index) override { level = index; }
    void log(const QString& entry) { m_log += entry + ' '; }

    int level = 0;
    QStringList levels;

private:
    QString m_log;
};

class TestGame : public zqAbstractGame
{
public:
    TestGame()
        : zqAbstractGame("test", "Test", nullptr)
    {
        const auto log = [this](const QString& key) {
            return [this, key](bool pressed) {
                engine.log((pressed ? '+' : '-') + key);
            };
        };
        setKeys({{Qt::Key_Left, log("left"), zqGamepad::Left, "Left", "Turn Left"},
            {Qt::Key_Space, log("space"), zqGamepad::B, "Space", "Fire"}, {Qt::Key_X, log("x"), zqGamepad::X}});
    }

    zqAbstractGameVisualizer* getGameVisualizer() const override { return &engine; }

    /// Sends a key event as the window does; true when the game used it.
    bool key(QEvent::Type type, int key, Qt::KeyboardModifiers modifiers = Qt::NoModifier)
    {
        QKeyEvent event(type, key, modifiers);
        return eventFilter(this, &event);
    }

    mutable TestEngine engine;
};
