#include "zqFilterColorFade.h"

#include "zqHybridAnima.h"
#include "zqHybridAutoColor2.h"
#include "zqMaths.h"
#include "zqMusicManager.h"

#include <cmath>

void zqFilterColorFade::followMusic(const zqMusicManager& music)
{
    const zqHybridAutoColor2& colors = *music.m_hybridAutoColor2;
    const float width = colors.bandSelector.value / 5;
    phase = 1 - music.m_hybridAnima->level;
    hueBase = 0.25f * colors.hueSelector.value + 0.167f;
    hueRange = (0.13f + width) * 0.25f;
    spread = (0.17f + width) / 3;
}

void zqFilterColorFade::advance(float, const zqMusic&, bool)
{
    const zqMusicManager* music = m_isMusicDriven ? musicManager() : nullptr;
    if (!music)
        return;
    followMusic(*music);
    spread = 0.33f;
}

void zqFilterColorFade::paint(zqVertex& point, float light)
{
    const float place = spread * (symmetricX ? std::fabs(point.x()) : point.y());
    const float swing = 0.5f + 0.5f * std::cos((phase + place + 0.67f) * zqMaths::TwoPi);
    setColor(point, hsv(swing * hueRange * m_colors + hueBase, 1, light));
}
