#include "FilterVignette.h"

#include "zqFilterMath.h"

#include <cmath>

void FilterVignette::process(zqVertex& point)
{
    const float border = 1 - m_width;
    const auto lightAt = [&](float fromMiddle) {
        return m_width > 0 ? (1 - m_darkness) * clamp01(1 - (fromMiddle - border) / m_width) : 0;
    };
    const float x = std::fabs(point.x());
    const float y = std::fabs(point.y());
    // Above and below the middle the height alone counts.
    if (m_enableY && y > border)
        zqFilterMath::VertexColorScale(point, lightAt(y));
    else if (m_enableX && x > border)
        zqFilterMath::VertexColorScale(point, lightAt(x));
}
