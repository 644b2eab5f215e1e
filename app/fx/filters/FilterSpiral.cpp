#include "FilterSpiral.h"

#include "zqFilterMath.h"

#include <array>
#include <cmath>

static constexpr float CornerRadius = 1.4142135f;
static constexpr float BeatStart = 0.95f;
static constexpr std::array<int, 16> QuarterTurns = {0, -1, 0, 1, 0, -1, -2, -1, 0, 1, 0, -1, 0, 1, 2, 1};

FilterSpiral::Winding FilterSpiral::s_winding;

void FilterSpiral::onMusic(const zqMusic& music)
{
    Winding& winding = s_winding;
    const bool isOnBeat = music.tempo40.pulse > BeatStart;
    if (isOnBeat && !winding.wasOnBeat) {
        if (winding.isUnwinding) {
            winding.last = winding.current;
            winding.current = (winding.current + 1) % int(QuarterTurns.size());
        }
        winding.isUnwinding = !winding.isUnwinding;
    }
    winding.wasOnBeat = isOnBeat;
    m_inner = float(QuarterTurns[winding.current]) / 4;
    m_outer = float(QuarterTurns[winding.last]) / 4;
    m_sweep = music.tempo40.pulse - (winding.isUnwinding ? 1.0f : 0.0f);
}

void FilterSpiral::process(zqVertex& point)
{
    hear();
    const float outwards = clamp01(m_sweep + std::hypot(point.x(), point.y()) / CornerRadius);
    zqFilterMath::rott(point.x(), point.y(), -(m_inner + (m_outer - m_inner) * outwards));
}
