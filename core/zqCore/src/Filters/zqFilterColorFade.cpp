#include "zqFilterColorFade.h"

#include "zqMaths.h"

#include <cmath>

void zqFilterColorFade::followMusic(const zqMusic& music)
{
    const float width = music.secondHue / 5;
    phase = 1 - music.breath;
    hueBase = 0.25f * music.hue + 0.167f;
    hueRange = (0.13f + width) * 0.25f;
    spread = (0.17f + width) / 3;
}

void zqFilterColorFade::advance(float, const zqMusic& music, bool)
{
    if (!m_isMusicDriven || !musicManager())
        return;
    followMusic(music);
    spread = 0.33f;
}

void zqFilterColorFade::paint(zqVertex& point, float light)
{
    const float place = spread * (symmetricX ? std::fabs(point.x()) : point.y());
    const float swing = 0.5f + 0.5f * std::cos((phase + place + 0.67f) * zqMaths::TwoPi);
    setColor(point, hsv(swing * hueRange * m_colors + hueBase, 1, light));
}
