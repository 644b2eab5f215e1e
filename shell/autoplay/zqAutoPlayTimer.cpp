#include "zqAutoPlayTimer.h"

#include "zqMultipleBeatDetector.h"
#include "zqSecTimer.h"

#include <qqml.h>

#include <limits>

void zqAutoPlayTimer::registerMetatypes()
{
    qmlRegisterAnonymousType<zqAutoPlayTimer>("Corvane", 1);
}

zqAutoPlayTimer::zqAutoPlayTimer(const zqMusicManager* music, QObject* parent)
    : QObject(parent)
    , m_seconds(new zqSecTimer(this))
    , m_beats(new zqMultipleBeatDetector(music, this))
{
    connect(m_seconds, &zqSecTimer::timeout, this, &zqAutoPlayTimer::nextTriggered);
    connect(m_beats, &zqMultipleBeatDetector::beatDetected, this, &zqAutoPlayTimer::nextTriggered);

    connect(this, &zqAutoPlayTimer::isActiveChanged, this, &zqAutoPlayTimer::updateRunning);
    connect(this, &zqAutoPlayTimer::isBlockedChanged, this, &zqAutoPlayTimer::updateRunning);
    connect(this, &zqAutoPlayTimer::isBeatsChanged, this, &zqAutoPlayTimer::updateRunning);
    connect(this, &zqAutoPlayTimer::durationChanged, this, &zqAutoPlayTimer::onDurationChanged);
    onDurationChanged(get_duration());
}

void zqAutoPlayTimer::onDurationChanged(double duration)
{
    m_seconds->set_duration(duration);
    m_beats->setBeatCount(int(qBound(1.0, duration, double(std::numeric_limits<int>::max()))));
}

void zqAutoPlayTimer::updateRunning()
{
    update_isRunning(get_isActive() && !get_isBlocked());
    m_beats->set_isActive(get_isRunning() && get_isBeats());
    m_seconds->set_isActive(get_isRunning() && !get_isBeats());
}

void zqAutoPlayTimer::restart()
{
    m_seconds->restart();
    m_beats->reset();
}

void zqAutoPlayTimer::endStep()
{
    if (m_beats->get_isActive())
        m_beats->endNow();
    else
        emit nextTriggered();
}

float zqAutoPlayTimer::progress(int aheadMs) const
{
    if (!get_isActive())
        return 0;
    return get_isBeats() ? m_beats->progress() : m_seconds->progress(aheadMs);
}
