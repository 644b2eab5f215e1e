#include "zqDiscVisualizer.h"

#include "AudioBlock.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>

static constexpr int CirclePieces = 96;
static constexpr float BeatsOfLight = 2;
static constexpr float IdleLight = 0.7f; ///< a second
static constexpr float DiscFollowSeconds = 0.06f; ///< of the rings

zqDiscVisualizer::zqDiscVisualizer()
{
    m_fps = 40;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    setPixelShader(&m_wheel);
}

void zqDiscVisualizer::onUpdate(zqSoundData*, float)
{
    const bool isBeat
        = m_music.isBeat || m_music.fastPulse >= 1 || m_music.tempo117.pulse >= 1 || m_music.tempo40.pulse >= 1;
    const std::array<float, Bolts> beats
        = {m_music.tempo175.step, m_music.tempo117.step, m_music.tempo40.step, m_music.tempo20.step};
    for (int i = 0; i < Bolts; ++i) {
        Bolt& bolt = m_bolts[i];
        if (isBeat && !m_music.isSilent && bolt.progress >= 1)
            strike(bolt, beats[i] * AudioBlock::BlocksPerSecond / BeatsOfLight);
    }
}

/// From ring to ring, and before each step out one to the side.
void zqDiscVisualizer::strike(Bolt& bolt, float speed)
{
    bolt.progress = 0;
    bolt.speed = speed;
    zqRandomGenerator& random = *zqRandomGenerator::instance();
    int spoke = random.generate(0, Spokes - 1);
    for (int& way : bolt.spokes)
        way = spoke += random.generate(0, 1) ? 1 : -1;
}

void zqDiscVisualizer::draw()
{
    follow(m_inner, 0.1f + 0.4f * m_music.bass, seconds(), DiscFollowSeconds);
    follow(m_outer, 0.8f + 0.1f * m_music.reactor4.signal, seconds(), DiscFollowSeconds);
    if (!m_music.hasHeardMusic && m_bolts[0].progress >= 1)
        strike(m_bolts[0], IdleLight);

    drawRing(m_inner);
    for (Bolt& bolt : m_bolts) {
        if (bolt.progress < Struck)
            drawBolt(bolt);
        bolt.progress = std::min(1.0f, bolt.progress + bolt.speed * seconds());
    }
    drawRing(m_outer);
}

void zqDiscVisualizer::drawRing(float radius)
{
    drawLine(CirclePieces, [&](float way) {
        const float angle = way * zqMaths::TwoPi;
        return Vertex{{radius * std::cos(angle), radius * std::sin(angle), 0}, 0xFFFFFF};
    });
}

void zqDiscVisualizer::drawBolt(const Bolt& bolt)
{
    constexpr int Corners = 2 * Rings;
    const float rotation = -m_music.breath * zqMaths::TwoPi;
    drawLine(Corners - 1, [&](float way) {
        const int corner = int(std::lround(way * (Corners - 1)));
        const float angle = float(bolt.spokes[size_t(corner / 2)]) * zqMaths::TwoPi / Spokes + rotation;
        const float radius = m_inner + (m_outer - m_inner) * float((corner + 1) / 2) / Rings;
        const float light = std::max(0.0f, 1 - std::fabs(way - bolt.progress / Struck));
        return Vertex{{radius * std::cos(angle), radius * std::sin(angle), 0}, zqColorUtil::colorHSV(0, 0, light)};
    });
}
