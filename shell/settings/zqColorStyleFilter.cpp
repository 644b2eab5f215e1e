#include "zqColorStyleFilter.h"

#include "zqFilterFactory.h"

zqColorStyleFilter::zqColorStyleFilter(const QStringList& effects)
    : m_filters(zqFilterFactory::instance()->create(effects))
{
    connect(this, &zqColorStyleFilter::hueChanged, this, [this](float hue) { m_chosenHue = hue; });
    connect(this, &zqColorStyleFilter::currentFilterIndexChanged, this, [this](int index) {
        const bool isEffect = index >= 0 && index < int(m_filters.size());
        m_chosenFilter = isEffect ? m_filters[index].get() : nullptr;
    });
}

void zqColorStyleFilter::beginFrame()
{
    if (m_isHeld)
        return;
    m_hueFilter.hue = m_chosenHue;
    m_filter = m_chosenFilter;
}

void zqColorStyleFilter::process(zqVertex& point)
{
    m_hueFilter.processFilter(point);
    if (m_filter)
        m_filter->processFilter(point);
}
