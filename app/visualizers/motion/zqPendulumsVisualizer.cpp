#include "zqPendulumsVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqMaths.h"

#include <cmath>

using Settings = zqPendulumsVisualizer::Settings;

const Settings zqPendulumsVisualizer::Spine{10, 0, 1.05f, 0.72f, 0.3f};
const Settings zqPendulumsVisualizer::Gate{9, 0.85f, 1.3f, 0.9f, 0.35f};

static constexpr float FarthestOut = 0.9f; ///< radians
static constexpr float SwingSpeed = 0.053f; ///< radians a frame of a pendulum of length 1
static constexpr float ShortestLength = 0.5f; ///< by the longest one
static constexpr float MostWaves = 0.9f * zqMaths::TwoPi; ///< along the row
static constexpr float PendulumsTilt = 0.3f; ///< radians by which the viewer looks down
static constexpr float Sway = 0.25f; ///< radians to either side
static constexpr float PendulumsHueSpeed = 2; ///< steps a frame
static constexpr int PendulumsPieces = 12;

zqPendulumsVisualizer::zqPendulumsVisualizer(const Settings& settings)
    : m_settings(settings)
{
    m_is3d = true;
    m_isFramed = true;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
}

void zqPendulumsVisualizer::onUpdate(zqSoundData*, float seconds)
{
    m_loudness.update(zqMaths::normLog(zqLoudness::of(*m_musicManager).ends(), 0.5f), seconds);
}

void zqPendulumsVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 5.6f, 6.6f);
    turn(m_sway);
    m_view = zqTurn().turnedY(m_settings.yaw + Sway * std::sin(m_sway.value)).turnedX(PendulumsTilt);
    m_hue = std::fmod(m_hue + PendulumsHueSpeed * pace(), float(zqColorUtil::WheelSteps));

    const float longest = m_settings.length + m_settings.growth * m_loudness.value();
    m_swing.speed = SwingSpeed / std::sqrt(longest);
    turn(m_swing);
    turn(m_drift);
    std::array<std::array<Vertex, MostPendulums>, 2> bobs;
    for (int i = 0; i < m_settings.count; ++i) {
        const float place = float(i + 1) / float(m_settings.count);
        const float length = longest * zqColorUtil::lerpF(ShortestLength, 1, place);
        const float angle = FarthestOut * std::cos(m_swing.value + MostWaves * std::sin(m_drift.value) * place);
        bobs[0][size_t(i)] = drawPendulum(i, length, angle, 1);
        bobs[1][size_t(i)] = drawPendulum(i, length, angle, -1);
    }
    for (const auto& row : bobs)
        drawLine(m_settings.count - 1,
            [&](float way) { return row[size_t(std::lround(way * float(m_settings.count - 1)))]; });
}

/// `side` is 1 for the hanging row, -1 for the standing one.
zqFigure::Vertex zqPendulumsVisualizer::drawPendulum(int place, float length, float angle, float side)
{
    // The beat pushes every other one back.
    const float beat = m_music.fastPulse;
    const float depth = (2 * float(place) + 1 + 0.6f * (place % 2 ? -beat : beat)) / float(m_settings.count) - 1;
    const zqVec3 pivot{0, side * m_settings.pivotHeight, depth};
    const zqVec3 bob{length * std::sin(angle), -side * length * std::cos(angle), 0};
    const unsigned color = zqColorUtil::wheel(int(m_hue - 512 * (beat / 2 + float(place) / float(m_settings.count))));
    drawLine(PendulumsPieces, [&](float way) {
        return Vertex{m_view(pivot + bob * way), zqColorUtil::shaded(color, 0.8f * (1 - way))};
    });
    return {m_view(pivot + bob), color};
}
