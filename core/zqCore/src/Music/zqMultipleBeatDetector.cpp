#include "zqMultipleBeatDetector.h"

#include "zqBeatDetector.h"

zqMultipleBeatDetector::zqMultipleBeatDetector(const zqBeatDetector* base, QObject* parent)
    : QObject(parent)
    , m_base(base)
{
    connect(this, &zqMultipleBeatDetector::isActiveChanged, this, &zqMultipleBeatDetector::onActiveChanged);
    connect(base, &zqBeatDetector::beatDetected, this, &zqMultipleBeatDetector::onBeatDetected);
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
    const float baseProgress = m_base ? m_base->progress() : 0;
    return (baseProgress + m_count) / m_beatCount;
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
