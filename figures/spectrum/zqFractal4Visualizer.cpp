#include "zqFractal4Visualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <cmath>

namespace {
enum Shape
{
    Line, ///< there and back: it folds to both sides
    Square,
    Triangle, ///< folds to both sides, too
    Shapes
};
} // namespace

static constexpr float HueSlope = 0.33f; ///< turns from the shores to the farthest peaks

/// 1 at the ends of a beat, 0 in its middle.
static float wave(float phase)
{
    return 0.5f + 0.5f * std::cos(zqMaths::TwoPi * phase);
}

/// Falls to 0 within the first half of a beat.
static float kick(float pulse)
{
    return clamp01(2 * pulse - 1);
}

zqFractal4Visualizer::zqFractal4Visualizer()
{
    m_fps = 60;
    m_scan.cornerDwell = 0;
}

/// Corners may share a place.
static std::array<zqVec2, 4> cornersOf(int shape)
{
    const auto at = [](float degrees) {
        constexpr float Radius = 0.8f;
        const float angle = degrees / 180 * zqMaths::Pi;
        return zqVec2(std::cos(angle), std::sin(angle)) * Radius;
    };
    switch (shape) {
    case Line:
        return {at(0), at(180), at(180), at(0)};
    case Square:
        return {at(45), at(135), at(225), at(315)};
    default:
        return {at(90), at(90), at(210), at(330)};
    }
}

void zqFractal4Visualizer::onUpdate(zqSoundData*, float)
{
    const auto& style = m_music.styles;
    m_hue.process(style[6], 7, m_music.warm, 0.55f, 0.81f, 0.88f, 0.25f * m_music.tempo117.step);
    m_shape.process(style[5], Shapes, m_music.warm, 0.45f, 0.55f, 0.65f, 2 * m_music.tempo20.step);
    m_whiteness = m_music.reactor1.output;

    const zqMusic::Tempo& slow = m_music.tempo20;
    const zqMusic::Tempo& middle = m_music.tempo40;
    m_folds.peakHeight = (wave(slow.pulse) / 6 + 0.2357f) * (1 - 0.5f * kick(m_music.tempo117.phasePulse));
    m_folds.peakInset = 0.5f - kick(slow.phasePulse) / 6;
    m_folds.shoulderHeight = (0.5f - wave(middle.phase)) / 6;
    m_folds.shoulderInset = 1.0f / 3 - middle.phasePulse / 12;
}

void zqFractal4Visualizer::draw()
{
    turn(m_breathing);
    m_breath = idle() * 0.05f * std::sin(m_breathing.value);

    // On its way from one to the other it is a quadrilateral.
    const bool isChanging = m_shape.previous != m_shape.target;
    const int shape = isChanging ? Square : m_shape.target;
    const int depth = shape == Line ? 4 : 3;
    m_areTopsFolded = shape == Square;
    const auto before = cornersOf(m_shape.previous);
    const auto after = cornersOf(m_shape.target);
    const auto corner = [&](size_t i) {
        return before[i % 4] + (after[i % 4] - before[i % 4]) * m_shape.progress;
    };
    const auto drawRound = [&](float side) {
        for (size_t i = 0; i < 4; ++i)
            drawCoast(corner(i), corner(i + 1), depth, side, {});
    };
    m_renderer->begin(OL_LINESTRIP);
    drawRound(shape == Square ? -1 : 1);
    if (shape == Triangle)
        drawRound(-1);
    m_renderer->end();
}

void zqFractal4Visualizer::drawCoast(const zqVec2& from, const zqVec2& to, int depth, float side, Shade shade)
{
    constexpr float Shortest = 0.001f;
    constexpr float Finest = 0.03f; // folds of shorter pieces are but a bright dot
    const zqVec2 way = to - from;
    const float length = way.magnitude();
    if (length < Shortest)
        return;
    if (depth <= 0 || length < Finest) {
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
    const float shoulderHeight = m_folds.shoulderHeight + m_breath;
    const zqVec2 shoulder = pointAt(m_folds.shoulderInset, shoulderHeight);
    const zqVec2 peak = pointAt(m_folds.peakInset, m_folds.peakHeight);
    const zqVec2 secondPeak = pointAt(1 - m_folds.peakInset, m_folds.peakHeight);
    const zqVec2 secondShoulder = pointAt(1 - m_folds.shoulderInset, shoulderHeight);

    const Shade shore{shade.place - shade.span / 4, shade.span / 2};
    const Shade height{shade.place + shade.span / 4, shade.span / 2};
    drawCoast(from, shoulder, depth - 1, side, shore);
    drawCoast(shoulder, peak, depth - 1, side, height);
    if (m_areTopsFolded)
        drawCoast(peak, secondPeak, depth - 2, side, height);
    else if (depth > 2)
        m_renderer->vertex((peak.x + secondPeak.x) / 2, (peak.y + secondPeak.y) / 2, colorAt(shade.place));
    drawCoast(secondPeak, secondShoulder, depth - 1, side, height);
    drawCoast(secondShoulder, to, depth - 1, side, shore);
}

unsigned zqFractal4Visualizer::colorAt(float place) const
{
    const float hue = m_hue.value * 0.11f + 1.33f - HueSlope * place;
    const float saturation = m_whiteness * place > 1 ? 0 : 1;
    return zqColorUtil::colorHSV(360 * (hue - std::floor(hue)), saturation, 1);
}
