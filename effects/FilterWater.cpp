#include "FilterWater.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float FadeStart = 0.95f; ///< towards the edge, dark a tenth further

void FilterWater::onMusic(const zqMusic& music)
{
    m_phase = zqFilterMath::cycle01(m_phase + music.tempo20.bpm / 60 / 2 * SecondsPerReading);
}

void FilterWater::process(zqVertex& point)
{
    hear();
    float& x = point.x();
    float& y = point.y();
    if (m_isWide) {
        const float wave = zqFilterMath::cosine(2.5f * y - 2 * m_phase);
        x *= 1 + 0.06f * wave;
        y -= 0.05f * wave;
    } else {
        y += 0.04f * zqFilterMath::cosine(1.5f * y + m_phase);
    }
    const float fromMiddle = std::max(std::fabs(x), std::fabs(y));
    if (fromMiddle > FadeStart)
        zqFilterMath::VertexColorScale(point, clamp01(1 - (fromMiddle - FadeStart) / 0.1f));
    x = std::clamp(x, -1.0f, 1.0f);
    y = std::clamp(y, -1.0f, 1.0f);
}
