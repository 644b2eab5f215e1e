#include "FilterBeatRing.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float BeatRingPointsPerStep = 333; ///< at speed 1
static constexpr float StepsPerUnit = 64; ///< of radius

void FilterBeatRing::spread(const zqMusic& music)
{
    m_points = 0;
    std::copy_backward(m_beats.begin(), m_beats.end() - 1, m_beats.end());
    m_beats[0] = clamp01(2 * (music.fresh * 0.75f + music.tempo117.pulse * music.tempo20.pulse - 0.25f));
}

void FilterBeatRing::process(zqVertex& point)
{
    const zqMusic& music = hear();
    if (float(++m_points) > BeatRingPointsPerStep / m_speed)
        spread(music);
    const float radius = std::hypot(point.x(), point.y());
    const float beat = 2 * m_beats[size_t(std::min(float(m_beats.size() - 1), radius * StepsPerUnit))];
    if (!(beat > 0))
        return;
    // Up to half the strength the point turns white, then its white becomes brighter.
    const float light = zqFilterMath::vertColorMax(point) * std::max(beat, 1.0f);
    const float white = std::min(beat, 1.0f);
    for (float* channel : {&point.r(), &point.g(), &point.b()})
        *channel += (light - *channel) * white;
}
