#include "zqFlashLights.h"

#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr float RiseSeconds = 0.06f;
static constexpr float FadeSeconds = 0.1f;
static constexpr float DimmestFlash = 0.65f;
static constexpr float WanderSeconds = 6; ///< in which each light shines once
static constexpr float GoldenTurn = 0.618034f; ///< neighbours shine at other times

void zqFlashLights::update(const zqMusic& music, float seconds)
{
    const zqHybridFlash& flash = *music.flashes;
    m_wander += seconds / WanderSeconds;
    m_wander -= std::floor(m_wander);
    for (int i = 0; i < m_lights; ++i) {
        float target = 0;
        if (!music.hasHeardMusic)
            target = wandering(i);
        else if (flash.getColor(i, m_lights, m_most) != 0)
            target = std::max(DimmestFlash, flash.brightness[i]);
        m_levels[i] = std::clamp(target, m_levels[i] - seconds / FadeSeconds, m_levels[i] + seconds / RiseSeconds);
    }
}

/// Swells and fades while it is this light's turn.
float zqFlashLights::wandering(int light) const
{
    const float dark = std::cos(zqMaths::Pi * float(m_most) / float(m_lights));
    const float wave = std::cos((m_wander + GoldenTurn * float(light)) * zqMaths::TwoPi);
    return std::max(0.0f, (wave - dark) / (1 - dark));
}
