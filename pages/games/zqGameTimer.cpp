#include "zqGameTimer.h"

#include "zqAbstractGameVisualizer.h"

#include <algorithm>

/// Steps missed in a longer stall are lost: the player couldn't have reacted to them.
static constexpr int MadeUpMs = 100;

zqGameTimer::zqGameTimer(zqAbstractGameVisualizer* game, int intervalMs, std::function<void()> step)
    : m_game(game)
    , m_step(std::move(step))
    , m_intervalMs(intervalMs)
    , m_timer(this)
{
    m_timer.setTimerType(Qt::PreciseTimer);
    connect(&m_timer, &QTimer::timeout, this, &zqGameTimer::onTimeout);
}

void zqGameTimer::start()
{
    m_phase = Starting;
    // Qt's timers can only be started on their own thread.
    QMetaObject::invokeMethod(this, &zqGameTimer::begin, Qt::QueuedConnection);
}

void zqGameTimer::stop()
{
    m_phase = Stopped;
}

void zqGameTimer::setInterval(int ms)
{
    m_intervalMs = ms;
    if (m_phase != Stopped)
        start();
}

void zqGameTimer::begin()
{
    Phase expected = Starting;
    if (!m_phase.compare_exchange_strong(expected, Running))
        return;
    m_lastStepMs = 0;
    m_clock.start();
    m_timer.start(m_intervalMs);
}

void zqGameTimer::onTimeout()
{
    if (m_phase == Running)
        advanceTo(m_clock.elapsed());
    if (m_phase == Stopped)
        m_timer.stop();
}

void zqGameTimer::advanceTo(qint64 elapsedMs)
{
    const zqAbstractGameVisualizer::Lock lock(m_game);
    const int interval = std::max(1, m_intervalMs.load()); // a game that speeds up may arrive at 0
    m_lastStepMs = std::max(m_lastStepMs, elapsedMs - interval - std::max(interval, MadeUpMs));
    while (m_phase == Running && elapsedMs - m_lastStepMs >= interval) {
        m_lastStepMs += interval;
        m_step();
    }
}
