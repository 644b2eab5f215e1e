#include "zqBeamPainter.h"

#include "zqHybridColorPalette.h"
#include "zqMusicManager.h"

#include <cmath>

static constexpr float BeatStart = 0.95f;

void zqBeamPainter::process(zqVertex& point)
{
    hear();
    const float light = clamp01(zqFilterMath::vertColorMax(point));
    if (light > 0)
        paint(point, light);
}

void zqBeamPainter::onMusic(const zqMusic& music)
{
    const float beat = music.tempo117.pulse;
    const bool onBeat = beat > BeatStart && m_lastBeat <= BeatStart;
    m_lastBeat = beat;
    advance(SecondsPerReading, music, onBeat);
}

void zqBeamPainter::setColor(zqVertex& point, const zqRgb& color)
{
    point.r() = clamp01(color.r);
    point.g() = clamp01(color.g);
    point.b() = clamp01(color.b);
}

zqRgb zqBeamPainter::hsv(float hue, float saturation, float value)
{
    // Each channel is a trapezium over the hue circle, a third of a turn from the next.
    const auto channel = [=](float shift) {
        const float distance = std::fabs(zqFilterMath::cycle01(hue + shift) * 6 - 3);
        return value * (1 - saturation * (1 - clamp01(distance - 1)));
    };
    return {channel(0), channel(2.0f / 3), channel(1.0f / 3)};
}

zqRgb zqBeamPainter::throughPalette(zqRgb color)
{
    if (const zqMusicManager* manager = musicManager())
        manager->m_hybridColorPalette->colorize(color.r, color.g, color.b);
    return color;
}
