#include "zqCountdownVisualizer.h"

#include <QMutexLocker>

zqCountdownVisualizer::zqCountdownVisualizer()
    : zqBaseTimerVisualizer(WithNextSecond)
{
    m_end.setSingleShot(true);
    m_end.setTimerType(Qt::PreciseTimer);
    connect(&m_end, &QTimer::timeout, this, &zqCountdownVisualizer::endInTime);
}

template <class Change> void zqCountdownVisualizer::change(Change change)
{
    {
        const QMutexLocker lock(&m_mutex);
        change();
    }
    rearm();
}

void zqCountdownVisualizer::setTime(const QTime& time)
{
    bool isOver = false;
    change([&] {
        m_setMs = time.isValid() ? time.msecsSinceStartOfDay() : 0;
        isOver = !m_runTime.isRunning() && remainingMs() < 0; // a pause, and the time before it was longer
        if (isOver)
            m_runTime.reset();
    });
    if (isOver)
        emit finished();
}

void zqCountdownVisualizer::startTimer()
{
    change([&] { m_runTime.start(); });
}

void zqCountdownVisualizer::stopTimer()
{
    change([&] { m_runTime.stop(); });
}

void zqCountdownVisualizer::reset()
{
    change([&] { m_runTime.reset(); });
}

/// Only the main thread changes what this reads. A timer stands still while the machine sleeps, so it looks again.
void zqCountdownVisualizer::rearm()
{
    constexpr qint64 LongestWaitMs = 1000;
    if (m_runTime.isRunning())
        m_end.start(int(std::clamp<qint64>(remainingMs(), 0, LongestWaitMs)));
    else
        m_end.stop();
}

void zqCountdownVisualizer::endInTime()
{
    if (!m_runTime.isRunning())
        return;
    if (remainingMs() > 0)
        return rearm(); // timers may be early
    {
        const QMutexLocker lock(&m_mutex);
        m_runTime.reset();
    }
    emit finished();
}
