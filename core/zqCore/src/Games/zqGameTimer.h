#pragma once

#include <QElapsedTimer>
#include <QObject>
#include <QTimer>

#include <atomic>
#include <functional>

class zqAbstractGameVisualizer;

/// Calls a game's rules in fixed steps on the main thread, with the game locked. It may be started and stopped from
/// any thread; after `stop`, called with the game locked, no further step comes.
class zqGameTimer : public QObject
{
    Q_OBJECT
public:
    zqGameTimer(zqAbstractGameVisualizer* game, int intervalMs, std::function<void()> step);

    /// The first step comes an interval from now, also when it already runs.
    void start();
    void stop();
    bool isRunning() const { return m_isRunning; }
    void setInterval(int ms);

    /// Runs the steps that are due at this time, in milliseconds since the start.
    void advanceTo(qint64 elapsedMs);

private:
    void restart();

    zqAbstractGameVisualizer* m_game;
    std::function<void()> m_step;
    std::atomic<int> m_intervalMs;
    std::atomic<bool> m_isRunning{false};
    QTimer m_timer;
    QElapsedTimer m_clock;
    qint64 m_lastStepMs = 0; ///< when the last step was due
};
