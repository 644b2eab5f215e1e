#include "zqFractal4Visualizer.h"

#include "MusicFeature1.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusicManager.h"

#include <cmath>

namespace {

constexpr int Depth = 3;
constexpr float HueSlope = 0.33f; ///< turns from a shore to the farthest peaks

/// What the coasts run round.
struct Shape
{
    std::array<float, 4> corners; ///< degrees; corners may share a place
    /// To which side the coasts fold on the way round, and on a second one.
    float side;
    float secondSide;
};
constexpr std::array<Shape, 3> Shapes = {{
    {{0, 180, 180, 0}, 1, 1},
    {{45, 135, 225, 315}, -1, -1},
    {{90, 90, 210, 330}, 1, -1},
}};

zqVec2 cornerOf(const Shape& shape, int i)
{
    constexpr float Radius = 0.8f;
    const float angle = shape.corners[i] / 180 * zqMaths::Pi;
    return {Radius * std::cos(angle), Radius * std::sin(angle)};
}

/// 1 at the ends of a beat, 0 in its middle.
float wave(float phase)
{
    return 0.5f + 0.5f * std::cos(zqMaths::TwoPi * phase);
}

/// Falls to 0 within the first half of a beat.
float kick(float pulse)
{
    return clamp01(2 * pulse - 1);
}

} // namespace

zqFractal4Visualizer::zqFractal4Visualizer()
{
    m_scan.cornerDwell = 0;
}

void zqFractal4Visualizer::onUpdate(zqSoundData*, float)
{
    const auto& style = m_musicManager->m_musicFeature->shares;
    const zqMusic& music = m_music;
    m_hue.process(style[6], 7, music.warm, 0.55f, 0.81f, 0.88f, 0.25f * music.tempo117.step);
    m_shape.process(style[5], int(Shapes.size()), music.warm, 0.45f, 0.55f, 0.65f, 2 * music.tempo20.step);
    m_whiteness = music.reactor1.output;

    m_folds.peakHeight = (wave(music.tempo20.pulse) / 6 + 0.2357f) * (1 - 0.5f * kick(music.tempo117.phasePulse));
    m_folds.peakInset = 0.5f - kick(music.tempo20.phasePulse) / 6;
    m_folds.shoulderHeight = (0.5f - wave(music.tempo40.phase)) / 6;
    m_folds.shoulderInset = 1.0f / 3 - music.tempo40.phasePulse / 12;
}

void zqFractal4Visualizer::draw()
{
    turn(m_breath);
    m_shown = m_folds;
    m_shown.shoulderHeight += 0.05f * std::sin(m_breath.value);

    const Shape& before = Shapes[m_shape.previous];
    const Shape& after = Shapes[m_shape.target];
    const float progress = m_shape.progress;
    std::array<zqVec2, 4> corners;
    for (int i = 0; i < 4; ++i)
        corners[i] = cornerOf(before, i) * (1 - progress) + cornerOf(after, i) * progress;
    const auto drawRound = [&](float side) {
        for (int i = 0; i < 4; ++i)
            drawCoast(corners[i], corners[(i + 1) % 4], Depth, side, {});
    };

    // Coasts that change sides get flat on their way.
    const float side = zqColorUtil::lerpF(before.side, after.side, progress);
    const float secondSide = zqColorUtil::lerpF(before.secondSide, after.secondSide, progress);
    m_renderer->begin(OL_LINESTRIP);
    drawRound(side);
    if (side != secondSide)
        drawRound(secondSide);
    m_renderer->end();
}

void zqFractal4Visualizer::drawCoast(const zqVec2& from, const zqVec2& to, int depth, float side, Shade shade)
{
    const zqVec2 way = to - from;
    if (way.x == 0 && way.y == 0)
        return;
    if (depth <= 0) {
        // Between the ends, which rounds the corners off.
        for (const float place : {0.25f, 0.75f}) {
            const zqVec2 point = from + way * place;
            m_renderer->vertex(point.x, point.y, colorAt(shade.place));
        }
        return;
    }
    const zqVec2 up{way.y * side, -way.x * side};
    const auto pointAt = [&](float along, float height) {
        return from + way * along + up * height;
    };
    const zqVec2 shoulder = pointAt(m_shown.shoulderInset, m_shown.shoulderHeight);
    const zqVec2 peak = pointAt(m_shown.peakInset, m_shown.peakHeight);
    const zqVec2 secondPeak = pointAt(1 - m_shown.peakInset, m_shown.peakHeight);
    const zqVec2 secondShoulder = pointAt(1 - m_shown.shoulderInset, m_shown.shoulderHeight);

    const Shade shore{shade.place - shade.span / 4, shade.span / 2};
    const Shade height{shade.place + shade.span / 4, shade.span / 2};
    drawCoast(from, shoulder, depth - 1, side, shore);
    drawCoast(shoulder, peak, depth - 1, side, height);
    drawCoast(peak, secondPeak, depth - 2, side, height);
    drawCoast(secondPeak, secondShoulder, depth - 1, side, height);
    drawCoast(secondShoulder, to, depth - 1, side, shore);
}

unsigned zqFractal4Visualizer::colorAt(float place) const
{
    const float hue = m_hue.value * 0.11f + 0.33f - HueSlope * place + 1;
    return zqColorUtil::colorHSV(360 * (hue - std::floor(hue)), m_whiteness * place > 1 ? 0 : 1, 1);
}
