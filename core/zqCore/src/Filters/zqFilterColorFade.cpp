#include "zqFilterColorFade.h"

#include "zqFilterMusic.h"
#include "zqHybridAnima.h"
#include "zqHybridAutoColor2.h"
#include "zqMaths.h"
#include "zqMusicManager.h"

#include <cmath>

void zqFilterColorFade::advance(float, const zqMusicMoment&, bool)
{
    const zqMusicManager* manager = m_isMusicDriven ? zqFilterMusic::manager() : nullptr;
    if (!manager)
        return;
    const zqHybridAutoColor2& colors = *manager->m_hybridAutoColor2;
    phase = 1 - manager->m_hybridAnima->level;
    hueBase = 0.25f * colors.hueSelector.value + 0.167f;
    hueRange = (0.13f + colors.bandSelector.value / 5) * 0.25f;
    spread = 0.33f;
}

void zqFilterColorFade::paint(zqVertex& point, float light)
{
    const float place = spread * (symmetricX ? std::fabs(point.x()) : point.y());
    const float swing = 0.5f + 0.5f * std::cos((phase + place + 0.67f) * zqMaths::TwoPi);
    setColor(point, hsv(swing * hueRange * m_colors + hueBase, 1, light));
}
