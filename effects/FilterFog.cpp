#include "FilterFog.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

void FilterFog::process(zqVertex& point)
{
    const zqMusic& music = hear();
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float a = m_fieldA.get(u, v);
    const float b = m_fieldB.get(u, v);
    const float clearness = a * a + b * b;
    zqFilterMath::VertexColorScale(point, std::clamp(0.3f + clearness * 1.2f / 2.01f, 0.5f, 1.25f));

    if (m_stepCounter.isDue()) {
        const float beats = music.tempo20.step / 4; // a sound block lasts as long as a step
        m_fieldA.update(m_speed * beats);
        m_fieldB.update(m_speed * beats);
    }
}
