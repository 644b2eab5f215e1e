#include "zqGarbageTimer.h"

#include <QJSEngine>

static constexpr int LullMs = 80;
static constexpr int LateMs = 3;
/// In a restless show the engine would collect by itself after twice as long.
static constexpr int RestMs = 8000;

zqGarbageTimer::zqGarbageTimer(QJSEngine* engine)
    : QObject(engine)
    , m_engine(engine)
{
    m_timer.setSingleShot(true);
    m_timer.setTimerType(Qt::PreciseTimer);
    connect(&m_timer, &QTimer::timeout, this, &zqGarbageTimer::collectIfIdle);
}

void zqGarbageTimer::schedule()
{
    if (!m_rest.hasExpired())
        return;
    m_timer.start(LullMs);
    m_onTime.setRemainingTime(LullMs + LateMs, Qt::PreciseTimer);
}

void zqGarbageTimer::collectIfIdle()
{
    if (m_onTime.hasExpired())
        return schedule();
    m_engine->collectGarbage();
    m_rest.setRemainingTime(RestMs);
}
