#include "zqHypnoticLinesVisualizer.h"

#include "zqColorUtil.h"
#include "zqLoudness.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr int Lines = 12;
static constexpr float ClockLength = 80 * zqMaths::Pi; ///< all patterns have come round by then
static constexpr float ClockPerBeat = 84;
static constexpr float IdleClock = 12; ///< a second
static constexpr float ShortestLine = 0.06f;
static constexpr float LongestLine = 0.75f;

zqHypnoticLinesVisualizer::zqHypnoticLinesVisualizer()
{
    m_is3d = true;
    m_isFramed = true;
    m_fps = 42;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
}

void zqHypnoticLinesVisualizer::onUpdate(zqSoundData*, float)
{
    const float style = m_music.styles[5];
    const float loudness = zqMaths::normExp(zqLoudness::of(m_music).ends(), 1.0f / 6);
    const float rate = 2 * m_music.tempo117.step;
    choosePattern(loudness, rate);
    m_speed.process(1.1f * m_music.tempo117.confidence, 2, m_music.surprise, 0.35f, 0.6f, 1.11f, rate);
    m_colors.process(1 - style, 2, m_music.fresh * loudness, 0.2f, 0.6f, 0.8f, rate);
}

void zqHypnoticLinesVisualizer::choosePattern(float loudness, float rate)
{
    const auto& style = m_music.styles;
    m_pattern.process2D(style[6], style[5], 2, 0.45f * m_music.warm + 0.55f * loudness, 0.25f, 0.55f, 0.75f, rate);
}

void zqHypnoticLinesVisualizer::draw()
{
    // The lines hold their breath on the beat.
    const float withBeat = m_music.tempo117.phasePulse > 0.75f ? 0 : m_speed.value;
    const float speed = (withBeat + 0.1f * (1 - m_speed.value)) * ClockPerBeat * m_music.tempo40.step * 60;
    const float way = (speed + idle() * IdleClock) * seconds();
    m_clock = std::fmod(m_clock + way, ClockLength);
    m_hue = std::fmod(m_hue + way, float(zqColorUtil::WheelSteps));

    for (int i = 0; i < Lines; ++i) {
        const Line from = lineOf(m_pattern.previous, float(i) / Lines);
        const Line to = lineOf(m_pattern.target, float(i) / Lines);
        const auto blended = [this](const auto& old, const auto& next) {
            return old * (1 - m_pattern.progress) + next * m_pattern.progress;
        };
        const zqVec3 place = blended(from.place, to.place);
        const float angle = blended(from.angle, to.angle);
        const float length = std::max(ShortestLine, blended(from.length, to.length));
        const zqVec3 end{-std::sin(angle) * length, std::cos(angle) * length, 0};
        const unsigned color = colorOf(i);
        drawLine(1, [&](float part) { return Vertex{place + end * (2 * part - 1), color}; });
    }
}

/// `part` is the line's place among the others, 0 to 1.
zqHypnoticLinesVisualizer::Line zqHypnoticLinesVisualizer::lineOf(int pattern, float part) const
{
    const float round = part * zqMaths::TwoPi;
    const float along = 2 * part - 1;
    const float slow = m_clock / 20 + round;
    const float fast = m_clock / 10 + round;
    const zqVec3 deep{0, 0, -along};
    if (pattern == 0)
        return {deep + zqVec3(std::sin(slow), std::cos(slow), 0) * 0.5f, 0, 0.5f};
    if (pattern == 1) {
        // An upright line looks the same after half a turn, so the tangent's jump isn't seen.
        const float angle = std::clamp(std::tan(m_clock / 40 + round) / 2, -zqMaths::Pi / 2, zqMaths::Pi / 2);
        const float length = std::clamp(std::tan(fast) / 2, -LongestLine, LongestLine);
        return {deep + zqVec3(std::sin(fast), std::cos(fast), 0) * 0.5f, angle, std::fabs(length)};
    }
    if (pattern == 2)
        return {{along, std::sin(slow) / 2, 0}, 0, 0.5f};
    return {{along, 0, 0}, 0, std::fabs(std::sin(slow)) / 2};
}

unsigned zqHypnoticLinesVisualizer::colorOf(int line) const
{
    const unsigned color = zqColorUtil::wheel(int(float(line) * 128 + m_hue));
    if (line % 2)
        return color;
    const float pulse = 0.5f + 0.5f * std::cos(zqMaths::TwoPi * m_music.reactor3.walkPhase);
    return zqColorUtil::mix(color, zqColorUtil::shaded(0xFFFFFF, 1 - pulse), m_colors.value);
}
