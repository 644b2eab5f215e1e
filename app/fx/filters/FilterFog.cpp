#include "FilterFog.h"

#include "zqFilterMath.h"
#include "zqPointCounter.h"

#include <algorithm>
#include <cmath>

static zqPointCounter stepCounter(501);

FilterFog::FilterFog(int kind)
    : m_kind(kind)
{
    constexpr int Side = 4;
    const int otherSide = kind == 3 ? 6 : 3;
    const bool isSmooth = kind != 1;
    const float spread = kind == 2 ? 2 : 1;
    m_fieldA.set(Side, otherSide, 1, isSmooth, spread);
    m_fieldB.set(otherSide, Side, 1, isSmooth, spread);
}

void FilterFog::process(zqVertex& point)
{
    const zqMusic& music = hear();
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float a = m_fieldA.get(u, v);
    const float b = m_fieldB.get(u, v);
    const float clearness = m_kind > 0 ? a * a + b * b : std::sqrt(2 * a * a);
    zqFilterMath::VertexColorScale(point, std::clamp(0.3f + clearness * 1.2f / 2.01f, 0.5f, 1.25f));

    if (stepCounter.isDue()) {
        const float beats = music.tempo20.step * (m_kind > 0 ? 0.25f : 0.5f); // a sound block lasts as long as a step
        m_fieldA.update(m_speed * beats);
        m_fieldB.update(m_speed * beats);
    }
}
