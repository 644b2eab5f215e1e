#include "FilterColorBold.h"

static constexpr float ColorBoldBeatsPerCycle = 3;
static constexpr float ColorBoldLively = 0.75f;

FilterColorBold::FilterColorBold(bool variantB)
    : m_isB(variantB)
{
    m_tick.minWait = 8;
    m_tick.maxWait = 24;
    m_tick.thresholdEarly = 1.01f;
    m_tick.thresholdLate = 0.45f;
    m_cycle.cooldown = 1.0f / 3;
    m_cycle.jump = m_isB ? 1.0f / 3 : 0.5f;
}

void FilterColorBold::onMusic(const zqMusic& music)
{
    const bool isLoud = m_tick.update(SecondsPerReading, (music.mids + music.volume) / 2);
    m_cycle.rate = beatRate(m_isB ? 5 : 15) / ColorBoldBeatsPerCycle;
    m_cycle.update(SecondsPerReading, isLoud || (m_isB && music.isLively(ColorBoldLively)));
}

void FilterColorBold::process(zqVertex& point)
{
    hear();
    zqFilterMath::ColorBolden(point.r(), point.g(), point.b(), m_cycle.value, m_isB);
}
