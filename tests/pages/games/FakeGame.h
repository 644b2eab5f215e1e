#pragma once

#include "zqAbstractGame.h"
#include "zqAbstractGameVisualizer.h"
#include "zqGameManager.h"

#include <QKeyEvent>

/// Writes down the keys, sticks and plays that reach it.
class FakeGame : public zqAbstractGame
{
public:
    struct Engine : zqAbstractGameVisualizer
    {
        using zqAbstractGameVisualizer::setGameOver;

        void prepare() override { isPrepared = true; }
        void onGameReset() override { log += "reset "; }
        void onGamePlay() override { log += "play "; }
        void onGamePause() override { log += "pause "; }
        void onGameShow() override { log += "show "; }
        void onGameHide() override { log += "hide "; }
        void moveX(double x) override { log += "x" + QString::number(x) + " "; }
        void draw() override { ++frames; }

        QString log;
        bool isPrepared = false;
        std::atomic<int> frames{0};
    };

    FakeGame(const QString& id, const QString& title, QObject* parent)
        : zqAbstractGame(id, title, std::make_unique<Engine>(), {{Qt::Key_Up, zqGamepad::Up}}, parent)
    {
    }

    bool handleKeyEvent(QKeyEvent* event) override
    {
        engine.log += (event->type() == QEvent::KeyPress ? '+' : '-') + QKeySequence(event->key()).toString() + " ";
        return true;
    }

    QString takeLog() { return std::exchange(engine.log, {}).trimmed(); }

    Engine& engine = static_cast<Engine&>(*getVisualizer());
};

/// Names that the demo knows, and one that it doesn't.
enum FakeName
{
    Tennis,
    Absent,
    Memory,
    Stacker
};

template <FakeName Name> zqAbstractGame* makeFake(QObject* parent)
{
    static constexpr const char* Titles[] = {"Tennis", "Absent", "Memory", "Stacker"};
    return new FakeGame(Name == Absent ? "absent" : "templateGame", Titles[Name], parent);
}
