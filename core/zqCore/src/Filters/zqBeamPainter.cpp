#include "zqBeamPainter.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqFilterMusic.h"
#include "zqHybridColorPalette.h"
#include "zqMusicManager.h"

#include <cmath>

static constexpr float BeatStart = 0.95f;

void zqBeamPainter::process(zqVertex& point)
{
    if (--m_pointsLeft < 0) {
        m_pointsLeft = PointsPerStep - 1;
        const zqMusicMoment moment = zqMusicMoment::read(zqFilterMusic::manager());
        const bool onBeat = moment.beat > BeatStart && m_lastBeat <= BeatStart;
        m_lastBeat = moment.beat;
        advance(PointsPerStep * SecondsPerPoint, moment, onBeat);
    }
    const float light = clamp01(zqFilterMath::vertColorMax(point));
    if (light > 0)
        paint(point, light);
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

zqRgb zqBeamPainter::throughPalette(zqRgb color) const
{
    if (const zqMusicManager* manager = zqFilterMusic::manager())
        manager->m_hybridColorPalette->colorize(color.r, color.g, color.b);
    return color;
}
