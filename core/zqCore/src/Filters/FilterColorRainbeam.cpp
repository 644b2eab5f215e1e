#include "FilterColorRainbeam.h"

#include <cmath>

static constexpr float PreferredBpm = 40;
static constexpr float WanderPerSecond = 1 / 17.0f;
static constexpr float WanderRadius = 0.4f;
static constexpr float Rings = 0.9f; ///< over one laser unit
static constexpr float RedToViolet = 0.82f; ///< turns of hue

void FilterColorRainbeam::advance(float seconds, const zqMusic&, bool)
{
    keepInStep(m_pulse, PreferredBpm);
    m_pulse.update(seconds);
    m_surge = 1 - std::pow(1 - m_pulse.phase, 3.0f);
    m_wander = zqFilterMath::cycle01(m_wander + seconds * WanderPerSecond);
}

void FilterColorRainbeam::paint(zqVertex& point, float light)
{
    const float rings = Rings * float(1 + m_kind);
    const float ripple = zqFilterMath::rippleEffect(point.x(), point.y(), rings, -m_surge, WanderRadius, m_wander);
    setColor(point, hsv(ripple * RedToViolet, 1, light));
}
