#include "FilterRubber.h"

#include "zqFilterMath.h"

#include <atomic>
#include <cmath>

static constexpr float RubberPush = 0.1f; ///< laser units
static constexpr float RubberSecondsPerStep = 1.0f / 60;
static constexpr float RestingStretch = 0.25f;
/// How hard the last beat stretched, 1 to 3; 0 before the first. A new filter goes on from there.
static std::atomic<float> beatStrength{0};

void FilterRubber::process(zqVertex& point)
{
    const zqMusic& music = hear();
    if (music.tempo20.phasePulse >= 1)
        beatStrength.store(1 + music.warm + music.fresh, std::memory_order_relaxed);
    const float swing = zqFilterMath::cosine01(music.tempo20.phase);
    const float stretch = 2 * (RestingStretch + swing * beatStrength.load(std::memory_order_relaxed));

    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float x = m_fieldX.get(u, v);
    const float y = m_fieldY.get(u, v);
    point.x() += RubberPush * x * x * stretch;
    point.y() += RubberPush * y * y * stretch;
    if (m_stepCounter.isDue()) {
        m_fieldX.update(m_speed * RubberSecondsPerStep);
        m_fieldY.update(m_speed * RubberSecondsPerStep);
    }
}
