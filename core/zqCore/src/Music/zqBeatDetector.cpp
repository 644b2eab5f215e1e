#include "zqBeatDetector.h"

#include <algorithm>

static constexpr float PeakThreshold = 0.9f;
static constexpr float MinuteMs = 60000;
static constexpr int DefaultIntervalMs = 500;

void zqBeatDetector::process(float bpm, float peak, float dt)
{
    bool beat = false;
    if (!m_armed) {
        m_interval = static_cast<int>(m_duration * MinuteMs / std::max(1.0f, bpm));
        m_armed = true;
        m_elapsed = 0;
    } else if (peak >= PeakThreshold && m_elapsed > m_interval) {
        m_armed = false;
        m_elapsed = 0;
        beat = true;
    }
    m_elapsed = m_elapsed + dt * 1000;

    if (beat)
        emit beatDetected();
}

void zqBeatDetector::reset()
{
    m_elapsed = 0;
    m_armed = false;
    m_interval = DefaultIntervalMs;
}

float zqBeatDetector::progress() const
{
    const float elapsed = m_elapsed;
    const int interval = m_interval;
    return elapsed >= interval ? 1 : elapsed / interval;
}
