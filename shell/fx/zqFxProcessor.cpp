#include "zqFxProcessor.h"

#include "zqVertex.h"

static constexpr float NearlyFull = 0.995f;

zqFxProcessor::zqFxProcessor(QObject* parent)
    : zqFilterProcessor(parent)
{
    connect(this, &zqFxProcessor::intensityChanged, this, [this] { m_dose = m_intensity; });
}

void zqFxProcessor::processFilter(zqFilter* filter, zqVertex& point)
{
    const float intensity = m_dose.load(std::memory_order_relaxed);
    if (intensity > NearlyFull) {
        zqFilterProcessor::processFilter(filter, point);
        return;
    }
    const zqVertex before = point;
    zqFilterProcessor::processFilter(filter, point);
    point.normalize(before, intensity);
}
