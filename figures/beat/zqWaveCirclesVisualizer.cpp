#include "zqWaveCirclesVisualizer.h"

#include "zqClamp.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

namespace {

constexpr float SmallestRadius = 0.3f;
constexpr float LargestRadius = 0.8f;
constexpr int WaveCirclesPieces = 400;
constexpr float Seam = 0.13f; ///< the last part of a circle, in which broken waves become whole ones to meet its start

/// So many waves round a circle, 1 to -1. They need not be whole, and yet the circle closes.
float waveAt(float round, float waves, float phase)
{
    const auto wave = [=](float count) {
        return std::cos(zqMaths::TwoPi * count * round + phase);
    };
    const float closing = clamp01((round - 1 + Seam) / Seam);
    return closing == 0 ? wave(waves) : zqColorUtil::lerpF(wave(waves), wave(std::floor(waves)), closing);
}

/// One colour on the first quarter, the other on the third, and between them both.
float shareOfOtherColor(float round)
{
    return clamp01(round < 0.75f ? 4 * round - 1 : 4 - 4 * round);
}

} // namespace

zqWaveCirclesVisualizer::zqWaveCirclesVisualizer()
    : m_circles(this,
        {{&Circle::firstHeight, FirstHeights}, {&Circle::radius, Radii}, {&Circle::color, Colors},
            {&Circle::otherColor, Colors}, {&Circle::firstWaves, FirstWaves}, {&Circle::secondWaves, SecondWaves},
            {&Circle::firstSpeed, Speeds}, {&Circle::secondSpeed, Speeds}, {&Circle::secondHeight, SecondHeights}})
{
    std::vector<Trigger> triggers;
    for (int family = 0; family < Families; ++family)
        for (int i = 0; i < Circles; ++i)
            triggers.push_back({i, family});
    setTriggers(triggers);
    setSteps({{1, 1}, {3, 1}, {2, 1}, {1, 0.1f}, {1, 4}, {2, 2}, {1, 0.1f}});
}

float zqWaveCirclesVisualizer::beatsForStep(int step, int anim, int family) const
{
    return family == Colors && step == 0 ? 0.1f : zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zqWaveCirclesVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int step)
{
    const Circle& now = m_circles.now(anim);
    Circle& target = m_circles.target(anim);
    if (family == FirstHeights) {
        target.firstHeight = zqMaths::rndFloatBetweenWithInterval(0, 0.21f, now.firstHeight, 90, 100);
    } else if (family == SecondHeights) {
        target.secondHeight = zqMaths::rndFloatBetweenWithInterval(0, 0.15f, now.secondHeight, 90, 100);
    } else if (family == Radii) {
        const float room = std::min(LargestRadius, (1 - target.firstHeight - target.secondHeight) * LargestRadius);
        target.radius
            = step == 0 ? zqMaths::rndFloatBetweenWithInterval(SmallestRadius, room, now.radius, 0, 100) : room;
    } else if (family == Colors) {
        changeColors(anim, step);
    } else if (family == FirstWaves) {
        target.firstWaves = 1 + zqMaths::rndFloatBetweenWithInterval(1, 9, now.firstWaves, 10, 100);
    } else if (family == SecondWaves) {
        target.secondWaves = 1 + zqMaths::rndFloatBetweenWithInterval(3, 27, now.secondWaves, 10, 80);
    } else if (step == 0) {
        target.firstSpeed = speedForTurns(1, 1) * zqMaths::rndSign();
    } else {
        target.secondSpeed = speedForTurns(1, 1);
    }
}

/// The first circle chooses, the others follow it.
void zqWaveCirclesVisualizer::changeColors(int circle, int step)
{
    Circle& target = m_circles.target(circle);
    if (circle == 0 && step == 0) {
        const int color = zqRandomGenerator::instance()->generate(0, 10);
        target.color = FourteenColors[color];
        target.otherColor = FourteenColors[color + 1];
    } else {
        target.color = m_circles.now(0).color;
        target.otherColor = m_circles.now(0).otherColor;
    }
}

void zqWaveCirclesVisualizer::draw()
{
    turn(m_turn);
    for (int i = 0; i < Circles; ++i)
        drawCircle(i);
}

void zqWaveCirclesVisualizer::drawCircle(int i)
{
    const Circle circle = m_circles.shown(i);
    m_firstPhases[i].speed = m_circles.now(i).firstSpeed; // speeds change at the end of a step
    m_secondPhases[i].speed = m_circles.now(i).secondSpeed;
    turn(m_firstPhases[i]);
    turn(m_secondPhases[i]);
    drawLine(WaveCirclesPieces, [&](float round) {
        const float radius = circle.radius
            + circle.firstHeight * waveAt(round, circle.firstWaves, m_firstPhases[i].value)
            + circle.secondHeight * waveAt(round, circle.secondWaves, m_secondPhases[i].value);
        const float angle = round * zqMaths::TwoPi + m_turn.value;
        return Vertex{{radius * std::cos(angle), radius * std::sin(angle), 0},
            zqColorUtil::mix(circle.color, circle.otherColor, shareOfOtherColor(round))};
    });
}
