#include "zqMultipleBeatDetector.h"

#include "zqManualBpm.h"
#include "zqMusicManager.h"

#include <algorithm>

zqMultipleBeatDetector::zqMultipleBeatDetector(const zqMusicManager* music, QObject* parent)
    : QObject(parent)
    , m_music(music)
{
    connect(this, &zqMultipleBeatDetector::isActiveChanged, this, &zqMultipleBeatDetector::onActiveChanged);
    connect(music, &zqMusicManager::beatDetected, this, &zqMultipleBeatDetector::onBeatDetected);
    m_nextBeat.setTimerType(Qt::PreciseTimer);
    connect(&m_nextBeat, &QTimer::timeout, this, &zqMultipleBeatDetector::onBeatMissing);
}

void zqMultipleBeatDetector::setBeatCount(int count)
{
    m_beatCount = count;
    if (m_isActive)
        m_count = 0;
}

void zqMultipleBeatDetector::reset()
{
    m_count = 0;
    m_isEnding = false;
}

float zqMultipleBeatDetector::progress() const
{
    if (m_count >= m_beatCount)
        return 1;
    const float beatProgress = m_music ? m_music->beatProgress() : 0;
    return (beatProgress + m_count) / m_beatCount;
}

void zqMultipleBeatDetector::onActiveChanged(bool active)
{
    if (active) {
        awaitBeat();
        return;
    }
    m_nextBeat.stop();
    reset();
}

void zqMultipleBeatDetector::awaitBeat()
{
    constexpr float MinuteMs = 60000;
    m_nextBeat.start(int(MinuteMs / std::max(1.0f, m_music ? m_music->bestBpm() : 0)));
}

/// A manual tempo has beats in silence, too.
void zqMultipleBeatDetector::onBeatMissing()
{
    if (m_music && m_music->isSilent() && !m_music->manualBpm()->isEnabled())
        onBeatDetected();
}

void zqMultipleBeatDetector::onBeatDetected()
{
    if (!m_isActive)
        return;
    awaitBeat();
    if (++m_count < m_beatCount && !m_isEnding)
        return;
    reset();
    emit beatDetected();
}
