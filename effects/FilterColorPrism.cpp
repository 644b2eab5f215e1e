#include "FilterColorPrism.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float FullStep = 1.0f / 120; ///< laser units a point, of a beam that surely moves
static constexpr float ColorPrismRedAt
    = 13.0f / 12; ///< turns on the hue circle, which a half turn of the stroke goes round
static constexpr float WeakSaturation = 0.2f;
static constexpr int LongestHalt = 7; ///< points

void FilterColorPrism::onMusic(const zqMusic& music)
{
    m_strength = m_rhythm.update(SecondsPerReading, std::cbrt(music.rhythm));
}

void FilterColorPrism::process(zqVertex& point)
{
    if (m_isBeat)
        hear();
    const Tint tint = steady(tintOf(point.x() - m_lastX, point.y() - m_lastY));
    m_lastX = point.x();
    m_lastY = point.y();

    const float light = clamp01(zqFilterMath::vertColorMax(point));
    zqVertex tinted = point;
    zqFilterMath::VertexColorSet(tinted, zqColorUtil::colorHSV(tint.hue * 359, tint.saturation, light));
    point = zqFilterMath::vlerp(point, tinted, m_strength);
}

FilterColorPrism::Tint FilterColorPrism::tintOf(float dx, float dy)
{
    const float motion = clamp01((dx * dx + dy * dy) / (FullStep * FullStep));
    if (motion < 0.1f)
        return {};
    const float hue = zqFilterMath::cycle01(std::atan2(dy, dx) / zqMaths::Pi + ColorPrismRedAt);
    // Drawn towards the nearest primary colour, so that like directions look alike.
    const float primary = std::round(3 * hue) / 3;
    const float distance = clamp01(std::fabs(hue - primary) * 9 - 0.5f) / 6;
    return {clamp01(primary + std::copysign(distance, hue - primary)), clamp01((motion - 0.1f) / 0.4f)};
}

FilterColorPrism::Tint FilterColorPrism::steady(Tint tint)
{
    m_weakPoints = tint.saturation < WeakSaturation ? std::min(m_weakPoints + 1, LongestHalt + 1) : 0;
    if (m_weakPoints == 0 || m_weakPoints > LongestHalt)
        m_held = tint;
    return m_held;
}
