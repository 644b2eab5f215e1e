#include "zq3dWaveVisualizer.h"

#include "SceneCamera.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr int ColorCount = 16;
constexpr unsigned LineColors[ColorCount] = {0x0000FF, 0x0066FF, 0x0000FF, 0x6600FF, 0xFF00FF, 0xFF0066, 0xFF0033,
    0xFF0000, 0xFF9933, 0xFF3300, 0xFF3300, 0xFF3300, 0x00FFDD, 0x0099FF, 0x0033DD, 0x0033FF};
constexpr unsigned DashColors[ColorCount] = {0x00FF00, 0x00FF66, 0x00FF00, 0x66FF00, 0x00FFFF, 0x00FF66, 0x00FF33,
    0x00FF00, 0x99FF33, 0x33FF00, 0x33FF00, 0x33FF00, 0x00DDFF, 0x00FF99, 0x00DD33, 0x00FF33};

constexpr int Dashes = 10; ///< on a line
constexpr float MostPhase = 20;
constexpr int SwayPart = 4; ///< the sway is slower than the swell by this
constexpr int WavePieces = 160;

float otherThan(float value, float most)
{
    return value < 0.001f ? most : 0;
}

float nearby(float min, float max, float from)
{
    return zqMaths::rndFloatBetweenWithInterval(min, max, from, 20, 70);
}

} // namespace

zq3dWaveVisualizer::zq3dWaveVisualizer()
    : m_waves(this,
        {{&Waves::slide, Slide}, {&Waves::farColor, Colors}, {&Waves::nearColor, Colors}, {&Waves::dashColor, Colors},
            {&Waves::liftExponent, Lift}, {&Waves::spread, Spread}, {&Waves::phase, Phases},
            {&Waves::rippleWaves, Phases}, {&Waves::chop, Chop}, {&Waves::swellWaves, Swell}, {&Waves::sway, Swell},
            {&Waves::storm, Storm}})
{
    m_is3d = true;
    for (float& offset : m_offsets)
        offset = zqMaths::rndFloatBetween(0, 1);
    chooseColors(0);
    m_waves.set(m_waves.target());
    m_colors = 1; // the first step goes two on
    setTriggers({{0, Slide}, {0, Colors, 12}, {0, Roll}, {0, Ripple}, {0, Lift}, {0, Phases}, {0, Swell},
        {0, Spread, 16}, {0, Chop, 4}, {0, Storm, 4}});
    setSteps({{1, 2}, {1, 2}, {2, 2}, {2, 1}, {1, 2}, {1, 16}, {4, 4}, {1, 8}, {2, 4}, {1, 4}});
}

/// Both turns end, and what was on its way to other waves.
void zq3dWaveVisualizer::onSilenceChanged(bool)
{
    m_roll = {0, 0, m_roll.direction};
    m_tilt = {0, 0, m_tilt.direction};
    m_waves.target() = m_waves.now();
}

void zq3dWaveVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Colors)
        chooseColors((m_colors + 1) % ColorCount);
    else if (family == Roll || family == Ripple)
        turnAnew(family, step);
    else
        chooseWaves(family, step);
}

void zq3dWaveVisualizer::chooseColors(int index)
{
    m_colors = index;
    m_waves.target().nearColor = LineColors[index];
    m_waves.target().farColor = LineColors[(index + 1) % ColorCount];
    m_waves.target().dashColor = DashColors[index];
}

void zq3dWaveVisualizer::turnAnew(int family, int step)
{
    const auto random = [](int min, int max) {
        return float(zqRandomGenerator::instance()->generate(min, max));
    };
    if (family == Ripple && step == 0)
        reverse(m_ripple, speedForTurns(random(8, 11), 16));
    else if (family == Ripple)
        reverse(m_swell, speedForTurns(random(1, 8), 16));
    else if (!isSilent())
        reverse(step == 0 ? m_roll : m_tilt, speedForTurns(step == 0 ? 6 : 2, 16));
}

void zq3dWaveVisualizer::chooseWaves(int family, int step)
{
    const Waves& now = m_waves.now();
    Waves& target = m_waves.target();
    if (family == Slide) {
        m_waves.now().slide = 0;
        target.slide = 1;
    } else if (family == Lift) {
        target.liftExponent = nearby(1, 2, now.liftExponent);
    } else if (family == Spread) {
        target.spread = otherThan(now.spread, 1);
    } else if (family == Phases) {
        target.phase = step == 0 ? nearby(0, MostPhase, now.phase) : 0;
        target.rippleWaves = step == 0 ? 0 : nearby(0, 2.5f, now.rippleWaves);
    } else if (family == Chop) {
        target.chop = otherThan(now.chop, 1);
    } else if (family == Swell) {
        target.swellWaves = step == 0 ? otherThan(now.swellWaves, 2) : 0;
        target.sway = step == 0 ? 0 : otherThan(now.sway, 3);
    } else if (family == Storm) {
        target.storm = otherThan(now.storm, 1);
    }
}

void zq3dWaveVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 1.4f);
    move();
    const Waves waves = m_waves.shown();
    for (int i = 0; i < Lines; ++i)
        drawWave(i, waves);
}

/// Ripple and swell also show as parts of their angles, so these jump back by as many turns as make every part whole.
void zq3dWaveVisualizer::move()
{
    turn(m_roll);
    turn(m_tilt);
    const auto turnFar = [this](zqAnimatedAngle& angle, int turns) {
        angle.value = std::fmod(angle.value + angle.speed * angle.direction * pace(), float(turns) * zqMaths::TwoPi);
    };
    turnFar(m_ripple, Lines - 1);
    turnFar(m_swell, SwayPart);
}

/// There and back by turns, so that the beam has a short way from line to line.
void zq3dWaveVisualizer::drawWave(int line, const Waves& waves)
{
    const float across = float(line) / (Lines - 1); // 0 far, 1 near
    const float depth = 2 * across - 1;
    const zqTurn tilted = zqTurn().turnedZ(m_tilt.value);
    const unsigned color = zqColorUtil::mix(waves.farColor, waves.nearColor, across);
    const float dashLength = 0.01f + 0.9f * (1 - waves.spread);
    drawLine(WavePieces, [&](float way) {
        const float along = line % 2 == 0 ? way : 1 - way;
        const float height = heightAt(along, across, waves);
        const float place = along + waves.spread * m_offsets[line] - waves.slide + 1;
        const bool isDash = isOnDash(place - std::floor(place), 2 * Dashes, dashLength);
        return Vertex{tilted({(2 * along - 1) * (1 - depth / 2), height, depth}), isDash ? waves.dashColor : color};
    });
}

float zq3dWaveVisualizer::heightAt(float along, float across, const Waves& waves) const
{
    const float distance = 1 - across;
    const float roll = 0.6f * zqMaths::Pi * along + m_roll.value;
    const float phase = (across + 1) * waves.phase * zqMaths::Pi / 2;
    const float ripple = std::cos(waves.rippleWaves * zqMaths::TwoPi * along * across + m_ripple.value * distance);
    const float swell = std::sin(waves.swellWaves * zqMaths::Pi * along + m_swell.value) * waves.swellWaves / 10;
    const float sway = std::sin(zqMaths::Pi / (waves.sway + 1) * across + m_swell.value / SwayPart) * waves.sway / 3;
    const float lift = std::pow(std::log2(distance + 1), waves.liftExponent) * waves.spread / 2;
    const float height = -0.4f * std::sin(roll)
        + waves.chop * (0.1f * std::cos(roll + phase) + 0.2f * distance * ripple * ripple)
        - 0.1f * waves.storm * (swell + sway) + lift;
    return height * (1 + 0.1f * (3 - 2 * across));
}
