#include "zqMultipleBeatDetector.h"

#include "zqMusicManager.h"

zqMultipleBeatDetector::zqMultipleBeatDetector(const zqMusicManager* music, QObject* parent)
    : QObject(parent)
    , m_music(music)
{
    connect(this, &zqMultipleBeatDetector::isActiveChanged, this, &zqMultipleBeatDetector::onActiveChanged);
    connect(music, &zqMusicManager::beatDetected, this, &zqMultipleBeatDetector::onBeatDetected);
}

void zqMultipleBeatDetector::setBeatCount(int count)
{
    m_beatCount = count;
    if (m_isActive)
        m_count = 0;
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
    if (!active)
        m_count = 0;
}

void zqMultipleBeatDetector::onBeatDetected()
{
    if (!m_isActive || ++m_count < m_beatCount)
        return;
    m_count = 0;
    emit beatDetected();
}
