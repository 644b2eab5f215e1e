#include "zqDiscVisualizer.h"

#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusicManager.h"

#include <algorithm>
#include <cmath>

static constexpr int CirclePieces = 96;
static constexpr int PiecesOfStep = 3; ///< of a bolt, for its light to fade along it
static constexpr float BeatsOfLight = 2;
static constexpr float SlowestLight = 0.005f; ///< a sound block
static constexpr float Afterglow = 0.35f; ///< light that stays until the next bolt
static constexpr float DiscFollowSeconds = 0.06f; ///< of the rings

zqDiscVisualizer::zqDiscVisualizer()
{
    m_fps = 40;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    setPixelShader(&m_wheel);
    for (Bolt& bolt : m_bolts)
        shape(bolt);
}

void zqDiscVisualizer::onUpdate(zqSoundData*, float)
{
    const zqMusic& music = m_musicManager->music();
    const bool isBeat = music.isBeat || music.fastPulse >= 1 || music.tempo117.pulse >= 1 || music.tempo40.pulse >= 1;
    const std::array<float, Bolts> beats
        = {music.tempo175.step, music.tempo117.step, music.tempo40.step, music.tempo20.step};
    for (int i = 0; i < Bolts; ++i) {
        Bolt& bolt = m_bolts[i];
        if (isBeat && !music.isSilent && bolt.progress >= 1) {
            shape(bolt);
            bolt.progress = 0;
            bolt.speed = std::max(SlowestLight, beats[i] / BeatsOfLight);
        }
        bolt.progress = std::min(1.0f, bolt.progress + bolt.speed);
    }
}

/// From ring to ring, each step to one side or the other. The branch leaves the trunk on its way.
void zqDiscVisualizer::shape(Bolt& bolt)
{
    float angle = zqMaths::rndFloatBetween(0, zqMaths::TwoPi);
    const auto step = [&](int ring) {
        return angle += zqMaths::rndSign() * zqMaths::rndFloatBetween(0.3f, 1) / float(3 + ring);
    };
    for (int ring = 0; ring <= Rings; ++ring)
        bolt.trunk[ring] = step(ring);
    bolt.branch = bolt.trunk;
    angle = bolt.trunk[Fork];
    for (int ring = Fork + 1; ring <= Rings; ++ring)
        bolt.branch[ring] = step(ring);
}

void zqDiscVisualizer::draw()
{
    const zqMusic& music = m_musicManager->music();
    follow(m_inner, 0.1f + 0.4f * music.bass, seconds(), DiscFollowSeconds);
    follow(m_outer, 0.8f + 0.1f * music.reactor4.signal, seconds(), DiscFollowSeconds);
    turn(m_spin);

    drawRing(m_inner);
    for (const Bolt& bolt : m_bolts) {
        drawWay(bolt.trunk, 0, bolt.progress);
        drawWay(bolt.branch, Fork, bolt.progress);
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

void zqDiscVisualizer::drawWay(const Way& way, int firstRing, float progress)
{
    const float rotation = m_spin.value - m_musicManager->music().breath * zqMaths::TwoPi;
    const auto corner = [&](int ring) {
        const float angle = way[ring] + rotation;
        const float radius = m_inner + (m_outer - m_inner) * float(ring) / Rings;
        return zqVec3(std::cos(angle), std::sin(angle), 0) * radius;
    };
    const int steps = Rings - firstRing;
    drawLine(steps * PiecesOfStep, [&](float part) {
        const float place = float(firstRing) + part * float(steps);
        const int ring = std::min(int(place), Rings - 1);
        const zqVec3 from = corner(ring);
        const float light = std::max(Afterglow, 1 - std::fabs(place / Rings - 2 * progress));
        return Vertex{from + (corner(ring + 1) - from) * (place - float(ring)), zqColorUtil::colorHSV(0, 0, light)};
    });
}
