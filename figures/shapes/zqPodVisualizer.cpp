#include "zqPodVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <cmath>

static constexpr float Reactors[][zqMusicReactor::ParameterCount]
    = {{1, 0.364616f, 0.830452f, 1, 0.311886f, 0, 0, 0.59963f, 0.267118f, 0.904296f, 0.50141f, 0.112924f, 0.580091f,
           0.805797f, 0.0270688f, 0.865414f, 0.0627164f, 0.558283f, 0.112119f, 0.768113f},
        {0.296862f, 0.686641f, 0.6332f, 0.996682f, 0.211436f, 0.376932f, 0.881959f, 0.406008f, 0.615034f, 0, 0.192771f,
            0, 0.348163f, 0.578201f, 0.522831f, 0.903609f, 0.680725f, 0.508689f, 0.532511f, 0.69882f},
        {0.621932f, 0.515596f, 0.0314844f, 0.904297f, 0.39883f, 0.0784875f, 0.757611f, 0.276415f, 0.326523f, 0.333629f,
            0.0954255f, 0.531558f, 0, 0.0679299f, 0.914081f, 0.778987f, 0.556129f, 0.287711f, 0, 0.0547203f},
        {0, 0.958947f, 0.311172f, 0.776833f, 0.21774f, 0.737115f, 0.366589f, 0.455252f, 0.761104f, 0.793649f, 0.661456f,
            0.680675f, 0.469792f, 0.238519f, 0.650689f, 0.377685f, 0.149461f, 0.00968858f, 0, 0.280834f}};

static constexpr zqVec3 FanArms[]
    = {{0.8165f, -0.4714f, -0.3333f}, {-0.8165f, -0.4714f, -0.3333f}, {0, 0.9428f, -0.3333f}, {0, 0, 1}};
static constexpr float HueSeconds = 0.3f; ///< in which the colours follow a choice
static constexpr float LeastConfidence = 0.02f; ///< in a tempo; below, a beat takes a second

zqPodVisualizer::zqPodVisualizer()
{
    for (size_t i = 0; i < m_reactors.size(); ++i)
        m_reactors[i].setParams(Reactors[i]);
}

void zqPodVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    for (zqMusicReactor& reactor : m_reactors)
        reactor.process(sound);
    const auto& shares = m_music.styles;
    const float rate = 2 * m_music.tempo40.step;
    m_choices[0].process(shares[4], 3, m_music.rhythm, 0.55f, 0.93f, 1.11f, rate);
    m_choices[1].process(shares[6], 3, m_music.rhythm, 0.31f, 0.83f, 1.11f, rate);
    follow(m_hues[0], (m_choices[0].value / 3 + 0.4f) * 360 - 90, seconds, HueSeconds);
    follow(m_hues[1], (m_choices[1].value / 3 + 0.3f) * 360 - 90, seconds, HueSeconds);
}

float zqPodVisualizer::beatsPerSecond() const
{
    return m_music.fastConfidence > LeastConfidence ? m_music.fastBpm / 60 : 1;
}

zqTurn zqPodVisualizer::poseOf(const Angles& angles) const
{
    return zqTurn().turnedZ(angles[2]).turnedY(angles[1]).turnedX(angles[0]);
}

void zqPodVisualizer::draw()
{
    const float beats = beatsPerSecond() * seconds();
    for (int axis = 0; axis < 2; ++axis) {
        const float rest = 1 - m_reactors[axis].walkerOutput;
        angleIncrement(m_turned[axis], zqMaths::Pi * rest * rest * beats);
    }
    m_turned[2] = 2 * zqMaths::TwoPi * m_reactors[2].spinPhase;
    turnTo(m_turned, beats);

    const float size = 0.25f * m_reactors[3].signalOutput;
    const unsigned armColor = zqColorUtil::colorHSV(360 * m_reactors[1].signalOutput - 90, 1, 1);
    for (size_t i = 0; i < std::size(FanArms); ++i) {
        const unsigned color = zqColorUtil::colorHSV(m_hues[i % 2], 1, 1);
        drawFan(FanArms[i], size, {armColor, armColor}, [&](float age) { return zqColorUtil::shaded(color, age); });
    }
}
