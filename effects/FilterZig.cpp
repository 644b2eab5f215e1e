#include "FilterZig.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float ZigCyclesPerBeat = 0.2777778f; ///< of A; B runs four times as fast

void FilterZig::onMusic(const zqMusic& music)
{
    const float cycles = m_isB ? 4 * ZigCyclesPerBeat : ZigCyclesPerBeat;
    m_phase = zqFilterMath::cycle01(m_phase + music.tempo40.step * BlocksPerReading * cycles);
    if (m_isB) {
        const float rest = 1 - clamp01(music.reactor2.walkPhase);
        m_squeeze = (1 - rest * rest) / 2;
    } else {
        m_squeeze = clamp01(m_push.update(SecondsPerReading, 2 * std::sqrt(music.reactor3.stat) - 0.25f)) / 2;
    }
}

void FilterZig::process(zqVertex& point)
{
    hear();
    const float squeeze = m_isB ? m_squeeze * clamp01(1 - point.y() * point.y()) : m_squeeze;
    const float height = clamp01((point.y() + 1) / 2);
    const float x = point.x() * (1 - squeeze) + squeeze * zqFilterMath::zigzag(height + m_phase + 0.5f);
    const float y = point.y() * (1 - squeeze);
    if (std::fabs(x) > 1 || std::fabs(y) > 1)
        point.clearColor();
    point.x() = std::clamp(x, -1.0f, 1.0f);
    point.y() = std::clamp(y, -1.0f, 1.0f);
}
