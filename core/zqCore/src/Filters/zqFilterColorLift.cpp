#include "zqFilterColorLift.h"

#include "zqClamp.h"
#include "zqHybridAutoColor2.h"
#include "zqMusicManager.h"

#include <algorithm>
#include <cmath>

static constexpr float Bottom = -0.7f;
static constexpr float Height = 1.5f; ///< of the full level, laser units
static constexpr float SinkingPerSecond = 1.2f;
static constexpr float FlashPerSecond = 4;
static constexpr float FlashHeight = 0.5f; ///< laser units above and below the border
static constexpr float BlendHeight = 0.2f;

/// A colour's hue at full saturation; grey becomes white.
static zqRgb purified(int color)
{
    const zqRgb rgb{unsigned(color)};
    const float weakest = std::min({rgb.r, rgb.g, rgb.b});
    const float range = rgb.strongest() - weakest;
    if (range <= 0)
        return {1, 1, 1};
    return zqRgb(rgb.r - weakest, rgb.g - weakest, rgb.b - weakest) * (1 / range);
}

void zqFilterColorLift::advance(float seconds, const zqMusicMoment& music, bool onBeat)
{
    const float lifted = Bottom + Height * std::max(music.volume, music.reactors[0]);
    m_level = std::max(lifted, m_level - SinkingPerSecond * seconds);
    m_flash = onBeat ? 1 : std::max(m_flash - FlashPerSecond * seconds, 0.0f);
    if (const zqMusicManager* manager = this->music()) {
        m_below = purified(manager->m_hybridAutoColor2->color1);
        m_above = purified(manager->m_hybridAutoColor2->color2);
    }
}

void zqFilterColorLift::paint(zqVertex& point, float light)
{
    const float above = point.y() - m_level;
    const zqRgb color = mix(m_below, m_above, clamp01(above / BlendHeight + 0.5f));
    const float flash = m_flash * clamp01(1 - std::fabs(above) / FlashHeight);
    setColor(point, mix(color, {1, 1, 1}, flash) * light);
}
