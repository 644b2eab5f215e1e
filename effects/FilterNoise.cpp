#include "FilterNoise.h"

#include "zqFilterMath.h"

#include <cmath>

static constexpr float NoisePush = 0.05f; ///< laser units
static constexpr float NoiseSecondsPerStep = 1.0f / 60;

void FilterNoise::process(zqVertex& point)
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float x = m_fieldX.get(u, v);
    const float y = m_fieldY.get(u, v);
    point.x() += NoisePush * x;
    point.y() += NoisePush * y;
    zqFilterMath::VertexColorScale(point, 1.5f - std::hypot(x, y));
    if (m_stepCounter.isDue()) {
        m_fieldX.update(m_speed * NoiseSecondsPerStep);
        m_fieldY.update(m_speed * NoiseSecondsPerStep);
    }
}
