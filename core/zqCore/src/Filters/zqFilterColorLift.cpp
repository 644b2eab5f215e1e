#include "zqFilterColorLift.h"

#include "zqClamp.h"

#include <algorithm>
#include <cmath>

static constexpr float Bottom = -0.7f;
static constexpr float LiftHeight = 1.5f; ///< of the full level, laser units
static constexpr float SinkingPerSecond = 1.2f;
static constexpr float FlashPerSecond = 4;
static constexpr float FlashHeight = 0.5f; ///< laser units above and below the border
static constexpr float BlendHeight = 0.2f;
static constexpr float LeastContrast = 0.15f; ///< turns of hue

/// The second hue, moved on when it lies too near to the first one.
static float apart(float hue, float other)
{
    const float distance = zqFilterMath::cycle01(hue - other + 0.5f) - 0.5f;
    return std::fabs(distance) < LeastContrast ? other + 2 * LeastContrast : hue;
}

void zqFilterColorLift::advance(float seconds, const zqMusic& music, bool onBeat)
{
    const float lifted = Bottom + LiftHeight * std::max(music.volume, music.reactor1.output);
    m_level = std::max(lifted, m_level - SinkingPerSecond * seconds);
    m_flash = onBeat ? 1 : std::max(m_flash - FlashPerSecond * seconds, 0.0f);
    const float hue = music.hue / 4;
    m_below = hsv(hue, 1, 1);
    m_above = hsv(apart((music.secondHue + 0.5f) / 5, hue), 1, 1);
}

void zqFilterColorLift::paint(zqVertex& point, float light)
{
    const float above = point.y() - m_level;
    const zqRgb color = mix(m_below, m_above, clamp01(above / BlendHeight + 0.5f));
    const float flash = m_flash * clamp01(1 - std::fabs(above) / FlashHeight);
    setColor(point, mix(color, {1, 1, 1}, flash) * light);
}
