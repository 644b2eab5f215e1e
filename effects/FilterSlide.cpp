#include "FilterSlide.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float BeatsPerPath = 8;

/// Mirrors what lies beyond the edges back inside.
static float fold(float position)
{
    if (position > 1)
        position = 2 - position;
    if (position < -1)
        position = -2 - position;
    return std::clamp(position, -1.0f, 1.0f);
}

void FilterSlide::onMusic(const zqMusic& music)
{
    m_phase = zqFilterMath::cycle01(m_phase + music.tempo20.step * BlocksPerReading / BeatsPerPath);
    if (m_isB) {
        m_scale = 0.75f + 0.5f * zqFilterMath::cosine01(music.reactor4.spinPhase);
        m_x = 0.5f * zqFilterMath::cosine(music.reactor2.spinPhase);
        m_y = 0.5f * zqFilterMath::cosine(music.reactor1.spinPhase);
    } else {
        m_scale = 0.5f + clamp01(std::sqrt(2 * music.volume));
        m_x = 0.33f * zqFilterMath::cosine(4 * m_phase - 0.25f);
        m_y = 0.33f * zqFilterMath::cosine(2 * m_phase - 0.25f);
    }
}

void FilterSlide::process(zqVertex& point)
{
    hear();
    point.x() = fold(point.x() * m_scale + m_x);
    point.y() = fold(point.y() * m_scale + m_y);
}
