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
    bool isRunning() const { return m_phase != Stopped; }
    void setInterval(int ms);

    /// Runs the steps that are due at this time, in milliseconds since the start.
    void advanceTo(qint64 elapsedMs);

private:
    enum Phase
    {
        Stopped,
        Starting, ///< until the main thread has started the clock
        Running
    };

    void begin();
    void onTimeout();

    zqAbstractGameVisualizer* m_game;
    std::function<void()> m_step;
    std::atomic<int> m_intervalMs;
    std::atomic<Phase> m_phase{Stopped};
    QTimer m_timer;
    QElapsedTimer m_clock;
    qint64 m_lastStepMs = 0; ///< when the last step was due
};
