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
        m_keyDescriptions = QStringList{"Left", "Turn Left", "Space", "Fire"};
        gamepadCtrl()->init({{zqGamepad::Left, Qt::Key_Left}, {zqGamepad::B, Qt::Key_Space}, {zqGamepad::X, Qt::Key_X}},
            m_keyDescriptions);
    }

    bool handleKeyEvent(QKeyEvent* event) override
    {
        if (event->key() != Qt::Key_Left && event->key() != Qt::Key_Space)
            return false;
        const QString key = event->key() == Qt::Key_Left ? "left" : "space";
        engine.log((event->type() == QEvent::KeyPress ? '+' : '-') + key);
        return true;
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
