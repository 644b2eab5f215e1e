#include "FilterColorSweep.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <cmath>

using zqFilterMath::cycle01;

static constexpr float ColorSweepBpmA = 33;
static constexpr float ColorSweepBpmB = 45;
static constexpr float HueStepA = 0.45f;
static constexpr float HueStepB = 0.15f;
static constexpr float ColorSweepStrongRhythm = 0.5f;
static constexpr float Purity = 1.5f;

static void purify(zqVertex& point)
{
    zqFilterMath::ColorPurify(point.r(), point.g(), point.b(), Purity);
}

void FilterColorSweep::onOutside(zqVertex& point) const
{
    zqFilterMath::ColorBolden(point.r(), point.g(), point.b(), m_hueOut, false);
    purify(point);
}

float FilterColorSweep::angleAt(float x, float y) const
{
    return cycle01(std::atan2(y, m_pulse.cycleCount < 4 ? x : -x) / zqMaths::TwoPi);
}

/// Cycles: the wedges open, rest, close, rest. Without a rhythm they rest for longer.
void FilterColorSweepA::advance(float seconds, const zqMusic& music)
{
    const bool rests = m_pulse.cycleCount % 2;
    if (rests)
        m_pulse.rate = 2 * beatRate(ColorSweepBpmA);
    else if (m_pulse.pulsed)
        m_pulse.rate = beatRate(ColorSweepBpmA);
    m_pulse.wrapLimit = rests ? 3 : 1;
    m_pulse.wrapAtOne = !rests || music.rhythm > ColorSweepStrongRhythm;
    m_pulse.update(seconds);
    if (!m_pulse.pulsed)
        return;
    if (m_pulse.cycleCount % 4 == 0)
        m_hueIn = cycle01(m_hueOut + HueStepA);
    else if (m_pulse.cycleCount % 4 == 2)
        m_hueOut = cycle01(m_hueIn + HueStepA);
}

bool FilterColorSweepA::isInside(float x, float y) const
{
    const float angle = cycle01(2 * angleAt(x, y));
    switch (m_pulse.cycleCount % 4) {
    case 0:
        return m_pulse.phase > angle;
    case 1:
        return true;
    case 2:
        return m_pulse.phase < angle;
    default:
        return false;
    }
}

void FilterColorSweepA::onInside(zqVertex& point) const
{
    zqFilterMath::ColorBolden(point.r(), point.g(), point.b(), m_hueIn, true);
}

void FilterColorSweepB::advance(float seconds, const zqMusic&)
{
    if (m_pulse.pulsed) {
        m_pulse.rate = beatRate(ColorSweepBpmB);
        if (m_pulse.cycleCount % 4 == 0) {
            m_hueOut = m_hueIn;
            m_hueIn = cycle01(m_hueIn + HueStepB);
        }
    }
    m_pulse.update(seconds);
}

/// Cycles: two opposite quarters fill, then clear; then the other two.
bool FilterColorSweepB::isInside(float x, float y) const
{
    const float quarters = 4 * angleAt(x, y);
    const int quarter = int(quarters);
    if ((m_pulse.cycleCount / 2 + quarter) % 2 == 0)
        return false;
    const float angle = quarters - float(quarter);
    return m_pulse.cycleCount % 2 ? m_pulse.phase < angle : m_pulse.phase > angle;
}

void FilterColorSweepB::onInside(zqVertex& point) const
{
    float hue = m_hueIn;
    float saturation = 1;
    float value = zqFilterMath::vertColorMax(point);
    zqColorUtil::hsv2rgb(hue, saturation, value, point.r(), point.g(), point.b());
    purify(point);
}
