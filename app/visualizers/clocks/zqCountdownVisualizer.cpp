#include "zqCountdownVisualizer.h"

#include <QMutexLocker>

static constexpr qint64 FlashesMs = 3000; ///< all of them
static constexpr qint64 FlashMs = 500;
static constexpr float BetweenFlashes = 0.15f; ///< brightness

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
        m_endedAt = NotEnded;
    }
    rearm();
}

void zqCountdownVisualizer::setTime(const QTime& time)
{
    change([&] { m_setMs = time.isValid() ? time.msecsSinceStartOfDay() : 0; });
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

/// Only the main thread changes what this reads.
void zqCountdownVisualizer::rearm()
{
    if (m_runTime.isRunning())
        m_end.start(int(std::max<qint64>(0, remainingMs())));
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
        m_endedAt = zqTimeSource::steadyMs();
    }
    emit finished();
}

bool zqCountdownVisualizer::isFlashing() const
{
    return m_endedAt != NotEnded && zqTimeSource::steadyMs() - m_endedAt < FlashesMs;
}

qint64 zqCountdownVisualizer::shownMs() const
{
    return isFlashing() ? 0 : std::max<qint64>(0, remainingMs());
}

float zqCountdownVisualizer::digitLight() const
{
    const bool isBetween = (zqTimeSource::steadyMs() - m_endedAt) % FlashMs >= FlashMs / 2;
    return isFlashing() && isBetween ? BetweenFlashes : 1;
}
