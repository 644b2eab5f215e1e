#include "zqColorStyleFilter.h"

#include "zqFilterFactory.h"

zqColorStyleFilter::zqColorStyleFilter(const QStringList& effects)
    : m_filters(zqFilterFactory::instance()->create(effects))
{
    connect(this, &zqColorStyleFilter::hueChanged, this, [this](float hue) { m_pointHue = hue; });
    connect(this, &zqColorStyleFilter::currentFilterIndexChanged, this, [this](int index) {
        const bool isEffect = index >= 0 && index < int(m_filters.size());
        m_pointFilter = isEffect ? m_filters[index].get() : nullptr;
    });
}

void zqColorStyleFilter::process(zqVertex& point)
{
    m_hueFilter.hue = m_pointHue.load(std::memory_order_relaxed);
    m_hueFilter.processFilter(point);
    if (zqFilter* effect = m_pointFilter.load(std::memory_order_relaxed))
        effect->processFilter(point);
}
