#include "zq3dVortexVisualizer.h"

#include "SceneCamera.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <cmath>

namespace {

constexpr float VortexPassBeats = 3.2f; ///< from the far end to the viewer
constexpr float VortexLength = 27; ///< of the vortex
constexpr float HalfStreak = 0.032f; ///< length in silence, by the vortex; far ones are shorter, down to a dot
constexpr float HalfStreakOfLevel = 0.015f;
constexpr int VortexPieces = 16;

/// Mist that grows thick at the far end.
float lightFrom(float depth)
{
    constexpr int Layers = 100;
    static const std::array<float, Layers + 1> Lights = [] {
        std::array<float, Layers + 1> lights;
        float light = 1;
        for (int i = 0; i <= Layers; ++i)
            lights[size_t(i)] = light *= 1 - 0.55f * zqMaths::normLog(float(i) / Layers, 10);
        return lights;
    }();
    return Lights[size_t(std::clamp(depth, 0.0f, 1.0f) * Layers)];
}

} // namespace

zq3dVortexVisualizer::zq3dVortexVisualizer()
{
    m_is3d = true;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
    for (int i = 0; i < Streaks; ++i) {
        arrange(i);
        m_streaks[i].place = float(i) / Streaks;
        m_streaks[i].angle.speed = 0.02f;
    }
    setTriggers({{0, Orders}, {0, Turns}, {0, Sway, 2}, {0, Roll}});
    setSteps({{5, 8}, {1, 1}, {3, 2}, {3, 1}});
}

void zq3dVortexVisualizer::onUpdate(zqSoundData* soundData, float seconds)
{
    zqVantrelVisualizer::onUpdate(soundData, seconds);
    m_level.update(m_music.level, seconds);
}

void zq3dVortexVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Orders) {
        m_order = Order(step);
        m_hue = zqMaths::rndFloatBetween(0, 360);
        m_secondHue = m_hue + zqMaths::rndFloatBetween(70, 150);
        for (int i = 0; i < Streaks; ++i)
            arrange(i);
    } else if (family == Turns) {
        turnStreaks();
    } else if (family == Sway) {
        reverse(m_sway, speedForTurns(float(2 + step), 16));
    } else {
        reverse(m_roll, speedForTurns(step == 1 ? 6 : 4, 16));
    }
}

/// A streak takes its place in the order, wherever it is on its way.
void zq3dVortexVisualizer::arrange(int i)
{
    Streak& streak = m_streaks[i];
    zqAnimatedAngle& angle = streak.angle;
    const bool isOdd = i % 2 == 1;
    const float part = float(i) / Streaks;
    angle.direction = isOdd ? -1 : 1;
    switch (m_order) {
    case Scattered:
        angle.value = zqMaths::rndFloatBetween(0, zqMaths::TwoPi);
        streak.hue = zqMaths::rndFloatBetween(0, 360);
        break;
    case Spiral:
        angle = {part * 11.4f * zqMaths::Pi, angle.speed, 1};
        streak.place = 1 - part;
        streak.hue = m_hue + zqMaths::rndFloatBetween(0, 100);
        break;
    case ThreeArms:
        angle = {float(i % 3) * zqMaths::TwoPi / 3, 0, i % 3 == 1 ? -1.0f : 1.0f};
        streak.hue = m_hue + zqMaths::rndFloatBetween(0, 100);
        break;
    case Wings:
        angle.value = isOdd ? 0.08f * zqMaths::Pi : -0.04f;
        if (i % 4 > 1)
            angle.value = zqMaths::Pi - angle.value;
        angle.speed = 0;
        streak.hue = isOdd ? m_secondHue : m_hue;
        break;
    case Braid:
        angle.value = part * 2.6f * zqMaths::Pi + (isOdd ? 0.04f * zqMaths::Pi : 0);
        streak.hue = (isOdd ? m_secondHue : m_hue) + zqMaths::rndFloatBetween(0, 40) + float(i);
        streak.place = 1 - part;
        break;
    }
}

void zq3dVortexVisualizer::turnStreaks()
{
    for (int i = 0; i < Streaks; ++i) {
        Streak& streak = m_streaks[i];
        zqAnimatedAngle& angle = streak.angle;
        angle.direction = m_order == Scattered ? zqMaths::rndSign() : -angle.direction;
        if (m_order == Wings)
            angle.speed = 0;
        else if (m_order == Braid)
            angle.speed = m_roll.speed / 2;
        else
            angle.speed = m_roll.speed * (1.5f + 0.1f * float(i) / Streaks);
    }
}

void zq3dVortexVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    swing(m_sway, -zqMaths::Pi, zqMaths::Pi);
    swing(m_roll, -zqMaths::Pi, zqMaths::Pi);
    for (Streak& streak : m_streaks) {
        turn(streak.angle);
        streak.place -= seconds() / (VortexPassBeats * durationForOneBeat());
        streak.place -= std::floor(streak.place);
        drawStreak(streak);
    }
}

void zq3dVortexVisualizer::drawStreak(const Streak& streak)
{
    // So far to both sides of its place as the rest of the way behind it allows.
    const float half = HalfStreak + HalfStreakOfLevel * zqMaths::normExp(m_level.value(), 1);
    const float from = std::max(0.0f, (streak.place - 1.02f * half) / (1 - half));
    const float to = std::min(1.0f, (streak.place + 1.02f * half) / (1 + half));
    const unsigned color = zqColorUtil::colorHSV(std::fmod(streak.hue, 360.0f), 1, 1);
    drawLine(VortexPieces, [&](float way) {
        const float depth = zqColorUtil::lerpF(from, to, way);
        return Vertex{pointAt(depth, streak.angle.value), zqColorUtil::shaded(color, 1 - lightFrom(depth))};
    });
}

/// The vortex winds more and more towards its far end, and opens there with the sound.
zqVec3 zq3dVortexVisualizer::pointAt(float depth, float angle) const
{
    const float bend = zqMaths::normExp(depth, 1);
    const float radius = 1 + 5 * zqMaths::normExp(depth, 5)
        + 1.4f * zqMaths::normLog(m_level.value(), 4) * zqMaths::normExp(2 * depth, 2);
    return {10 * bend * std::cos(zqMaths::Pi * bend + m_sway.value) + radius * std::cos(angle),
        -3 * bend * std::cos(3 * zqMaths::Pi * bend + m_roll.value) + radius * std::sin(angle), -VortexLength * depth};
}
