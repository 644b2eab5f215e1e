#include "zqSecTimer.h"

#include <limits>

static int toMilliseconds(double seconds)
{
    // A timer of 0 ms would take the whole thread.
    return int(qBound(1.0, seconds * 1000, double(std::numeric_limits<int>::max())));
}

zqSecTimer::zqSecTimer(QObject* parent)
    : QObject(parent)
{
    // An ordinary timer may be off by half a second, which cuts the end off a show that has its own duration.
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(toMilliseconds(get_duration()));
    connect(&m_timer, &QTimer::timeout, this, &zqSecTimer::onTimeout);
    connect(this, &zqSecTimer::isActiveChanged, &m_timer, [this](bool active) {
        if (active)
            m_timer.start();
        else
            m_timer.stop();
    });
    // A running timer starts over with its new interval.
    connect(this, &zqSecTimer::durationChanged, &m_timer, [this](double seconds) {
        m_timer.setInterval(toMilliseconds(seconds));
        restart();
    });
}

void zqSecTimer::restart()
{
    if (get_isActive())
        m_timer.start();
}

float zqSecTimer::progress(int aheadMs) const
{
    return 1 - float(qMax(0, m_timer.remainingTime() - aheadMs)) / m_timer.interval();
}

void zqSecTimer::onTimeout()
{
    if (get_isSingleShot())
        set_isActive(false);
    emit timeout();
}
