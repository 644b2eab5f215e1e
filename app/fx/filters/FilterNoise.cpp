#include "FilterNoise.h"

#include "zqFilterMath.h"
#include "zqPointCounter.h"

#include <cmath>

static constexpr float SecondsPerStep = 1.0f / 60;
static zqPointCounter stepCounter(334);

void FilterNoise::process(zqVertex& point)
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float x = fieldX.get(u, v);
    const float y = fieldY.get(u, v);
    if (moveX)
        point.x() += amount * x;
    if (moveY)
        point.y() += amount * y;
    if (shade)
        zqFilterMath::VertexColorScale(point, 1.5f - std::hypot(x, y));
    if (selfUpdate && stepCounter.isDue()) {
        fieldX.update(m_speed * SecondsPerStep);
        fieldY.update(m_speed * SecondsPerStep);
    }
}
