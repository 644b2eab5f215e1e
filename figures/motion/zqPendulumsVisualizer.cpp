#include "zqPendulumsVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

using Settings = zqPendulumsVisualizer::Settings;

const Settings zqPendulumsVisualizer::Star{10, 0, false, 0.9f, 1};
const Settings zqPendulumsVisualizer::Gate{9, 1, true, 1.6f, 1.0f / 3};

static constexpr float Gravity = 9.81f;
static constexpr float StepSeconds = 0.01f; ///< of a pendulum's time
static constexpr float StepsPerFrame = 2;
static constexpr float LongestInSilence = 0.4f;
static constexpr float PendulumsHueSpeed = 2; ///< steps a frame
static constexpr float HueRange = 360; ///< after which the colours begin anew
static constexpr int PendulumsPieces = 12;

zqPendulumsVisualizer::zqPendulumsVisualizer(const Settings& settings)
    : m_settings(settings)
{
    m_is3d = true;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
}

void zqPendulumsVisualizer::onUpdate(zqSoundData*, float seconds)
{
    m_loudness.update(zqMaths::normLog(zqLoudness::of(m_music).ends(), m_settings.sharpness), seconds);
}

/// It gains speed when its length changes on the way, but never goes higher than it began.
void zqPendulumsVisualizer::Pendulum::swing(float length)
{
    constexpr float Highest = zqMaths::Pi / 2;
    speed -= Gravity / length * std::sin(angle) * StepSeconds;
    angle += speed * StepSeconds;
    if (std::fabs(angle) > Highest) {
        angle = std::copysign(Highest, angle);
        speed = 0;
    }
}

void zqPendulumsVisualizer::draw()
{
    m_hue = std::fmod(m_hue + PendulumsHueSpeed * pace(), HueRange);
    m_dueSteps += StepsPerFrame * pace();
    const int steps = int(m_dueSteps);
    m_dueSteps -= float(steps);

    const int count = m_settings.count;
    const float longest = LongestInSilence + m_settings.growth * m_loudness.value();
    for (int i = 0; i < count; ++i) {
        const float length = std::min((float(i) + 0.5f) / float(count) * longest, 1 + m_settings.pivotHeight);
        Pendulum& pendulum = m_pendulums[size_t(i)];
        for (int step = 0; step < steps; ++step)
            pendulum.swing(length);
        const zqVec3 bob = zqVec3(std::sin(pendulum.angle), -std::cos(pendulum.angle), 0) * length;
        drawPendulum(i, bob, 1);
        drawPendulum(count - i, bob, -1);
    }
}

/// `side` is 1 for the hanging row, -1 for the standing one.
void zqPendulumsVisualizer::drawPendulum(int place, const zqVec3& bob, float side)
{
    // The beat pushes every other one back.
    const float beat = m_music.fastPulse;
    const float depth = (2 * float(place) + (place % 2 ? -beat : beat)) / float(m_settings.count) - 1;
    const unsigned color = zqColorUtil::wheel(int(m_hue + 1024 - 512 * std::min(1.0f, beat + float(place) / 12)));
    drawLine(PendulumsPieces, [&](float way) {
        const zqVec3 point(way * bob.x, side * (m_settings.pivotHeight + way * bob.y), depth);
        if (m_settings.isFromSide)
            return Vertex{{point.z, point.y, -point.x}, color};
        return Vertex{point, color};
    });
}
