#include "zqFxProcessor.h"

#include "zqVertex.h"

static constexpr float NearlyFull = 0.995f;

void zqFxProcessor::processFilter(zqFilter* filter, zqVertex& point)
{
    const float intensity = m_intensity;
    if (intensity > NearlyFull) {
        zqFilterProcessor::processFilter(filter, point);
        return;
    }
    const zqVertex before = point;
    zqFilterProcessor::processFilter(filter, point);
    point.normalize(before, intensity);
}
