#include "zqFlashLights.h"

#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr float WanderSeconds = 6; ///< in which each light shines once
static constexpr float GoldenTurn = 0.618034f; ///< neighbours shine at other times

void zqFlashLights::update(const zqMusic& music, float seconds)
{
    const zqHybridFlash& flash = *music.flashes;
    m_wander += seconds / WanderSeconds;
    m_wander -= std::floor(m_wander);
    for (int i = 0; i < m_lights; ++i) {
        if (!music.hasHeardMusic)
            m_levels[i] = wandering(i);
        else
            m_levels[i] = flash.getColor(i, m_lights, m_most) != 0 ? flash.brightness[i] : 0;
    }
}

/// Swells and fades while it is this light's turn.
float zqFlashLights::wandering(int light) const
{
    const float dark = std::cos(zqMaths::Pi * float(m_most) / float(m_lights));
    const float wave = std::cos((m_wander + GoldenTurn * float(light)) * zqMaths::TwoPi);
    return std::max(0.0f, (wave - dark) / (1 - dark));
}
