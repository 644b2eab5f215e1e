#include "FilterSpiral.h"

#include "zqFilterMath.h"

#include <array>
#include <cmath>

static constexpr float BeatStart = 0.95f;
static constexpr std::array<int, 16> QuarterTurns = {0, -1, 0, 1, 0, -1, -2, -1, 0, 1, 0, -1, 0, 1, 2, 1};

void FilterSpiral::onMusic(const zqMusic& music)
{
    const bool isOnBeat = music.tempo40.pulse > BeatStart;
    if (isOnBeat && !m_wasOnBeat) {
        if (m_isUnwinding) {
            m_last = m_current;
            m_current = (m_current + 1) % int(QuarterTurns.size());
        }
        m_isUnwinding = !m_isUnwinding;
    }
    m_wasOnBeat = isOnBeat;
    m_inner = float(QuarterTurns[m_current]) / 4;
    m_outer = float(QuarterTurns[m_last]) / 4;
    m_sweep = music.tempo40.pulse - (m_isUnwinding ? 1.0f : 0.0f);
}

void FilterSpiral::process(zqVertex& point)
{
    hear();
    const float outwards = clamp01(m_sweep + std::hypot(point.x(), point.y()) / zqFilterMath::CornerRadius);
    zqFilterMath::rott(point.x(), point.y(), -(m_inner + (m_outer - m_inner) * outwards));
}
