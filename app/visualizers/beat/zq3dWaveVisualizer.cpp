#include "zq3dWaveVisualizer.h"

#include "SceneCamera.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr int ColorCount = 16;
constexpr unsigned LineColors[ColorCount] = {0x0000FF, 0x0066FF, 0x0000FF, 0x6600FF, 0xFF00FF, 0xFF0066, 0xFF0033,
    0xFF0000, 0xFF9933, 0xFF3300, 0xFF3300, 0xFF3300, 0x00FFDD, 0x0099FF, 0x0033DD, 0x0033FF};
constexpr unsigned DashColors[ColorCount] = {0x00FF00, 0x00FF66, 0x00FF00, 0x66FF00, 0x00FFFF, 0x00FF66, 0x00FF33,
    0x00FF00, 0x99FF33, 0x33FF00, 0x33FF00, 0x33FF00, 0x00DDFF, 0x00FF99, 0x00DD33, 0x00FF33};

constexpr float Near = -0.4f; ///< heights of the nearest and the farthest line, seen from above
constexpr float Far = 0.95f;
constexpr int Dashes = 10; ///< on a line
constexpr float DashesPerSlide = 2;
constexpr float MostPhase = 6; ///< radians; beyond, the lines tangle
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
    : m_sea(this,
        {{&Sea::slide, Slide}, {&Sea::farColor, Colors}, {&Sea::nearColor, Colors}, {&Sea::dashColor, Colors},
            {&Sea::liftExponent, Lift}, {&Sea::spread, Spread}, {&Sea::phase, Phases}, {&Sea::rippleWaves, Phases},
            {&Sea::chop, Chop}, {&Sea::swellWaves, Swell}, {&Sea::sway, Swell}, {&Sea::storm, Storm}})
{
    m_is3d = true;
    m_isFramed = true;
    for (float& offset : m_offsets)
        offset = zqMaths::rndFloatBetween(0, 1);
    chooseColors(0);
    m_sea.set(m_sea.target());
    setTriggers({{0, Slide}, {0, Colors, 12}, {0, Roll}, {0, Ripple}, {0, Lift}, {0, Phases}, {0, Swell},
        {0, Spread, 16}, {0, Chop, 4}, {0, Storm, 4}});
    setSteps({{1, 2}, {1, 2}, {2, 2}, {2, 1}, {1, 2}, {1, 16}, {4, 4}, {1, 8}, {2, 4}, {1, 4}});
}

void zq3dWaveVisualizer::onSilenceChanged(bool isSilent)
{
    if (!isSilent)
        return;
    m_roll.speed = speedForTurns(2, 16);
    headFor(m_tilt, 0, speedForTurns(1, 16));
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
    m_sea.target().nearColor = LineColors[index];
    m_sea.target().farColor = LineColors[(index + 1) % ColorCount];
    m_sea.target().dashColor = DashColors[index];
}

void zq3dWaveVisualizer::turnAnew(int family, int step)
{
    if (family == Ripple && step == 0)
        reverse(m_ripple, speedForTurns(zqMaths::rndFloatBetween(8, 11), 16));
    else if (family == Ripple)
        reverse(m_swell, speedForTurns(zqMaths::rndFloatBetween(1, 8), 16));
    else if (!isSilent())
        reverse(step == 0 ? m_roll : m_tilt, speedForTurns(step == 0 ? 6 : 2, 16));
}

void zq3dWaveVisualizer::chooseWaves(int family, int step)
{
    const Sea& now = m_sea.now();
    Sea& target = m_sea.target();
    if (family == Slide) {
        m_sea.now().slide = 0;
        target.slide = DashesPerSlide / Dashes;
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
    for (zqAnimatedAngle* angle : {&m_roll, &m_tilt, &m_ripple, &m_swell})
        turn(*angle);
    if (isSilent())
        settle(m_tilt, 0);
    const Sea sea = m_sea.shown();
    for (int i = 0; i < Lines; ++i)
        drawLineOfSea(i, sea);
}

/// There and back by turns, so that the beam has a short way from line to line.
void zq3dWaveVisualizer::drawLineOfSea(int line, const Sea& sea)
{
    const float across = float(line) / (Lines - 1); // 0 far, 1 near
    const float depth = 2 * across - 1;
    const zqTurn tilted = zqTurn().turnedZ(m_tilt.value);
    const unsigned color = blended(sea.farColor, sea.nearColor, across);
    const float dashLength = 0.9f - 0.5f * sea.spread;
    drawLine(WavePieces, [&](float way) {
        const float along = line % 2 == 0 ? way : 1 - way;
        const float height = heightAt(along, across, sea);
        const float place = along + sea.spread * m_offsets[line] - sea.slide + 1;
        const bool isDash = isOnDash(place - std::floor(place), 2 * Dashes, dashLength);
        return Vertex{tilted({(2 * along - 1) * (1 - depth / 2), height, depth}), isDash ? sea.dashColor : color};
    });
}

float zq3dWaveVisualizer::heightAt(float along, float across, const Sea& sea) const
{
    const float distance = 1 - across;
    const float roll = 0.6f * zqMaths::Pi * along + m_roll.value;
    const float ripple
        = std::cos(sea.rippleWaves * zqMaths::TwoPi * along * across + m_ripple.value + zqMaths::Pi * distance);
    const float swell = std::sin(sea.swellWaves * zqMaths::Pi * along + m_swell.value) * sea.swellWaves / 2;
    const float sway = std::sin(zqMaths::Pi / (sea.sway + 1) * across + m_swell.value) * sea.sway / 3;
    const float lift = std::pow(std::log2(distance + 1), sea.liftExponent);
    const float waves = 0.15f * std::sin(roll + zqMaths::Pi * distance) + 0.15f * sea.storm * (swell + sway)
        + 0.08f * sea.chop * (std::cos(2 * roll + across * sea.phase) + ripple * ripple);
    return zqColorUtil::lerpF(Near, Far, lift) * (0.7f + 0.3f * sea.spread) - waves * (1 + distance);
}
