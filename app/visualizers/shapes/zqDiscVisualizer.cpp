#include "zqDiscVisualizer.h"

#include "zqColorUtil.h"
#include "zqHybridAnima.h"
#include "zqMaths.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqTempoAC.h"
#include "zqTempoTracker.h"
#include "zqVantrelGate.h"

#include <algorithm>
#include <cmath>

static constexpr int CirclePieces = 96;
static constexpr int PiecesOfStep = 3; ///< of a bolt, for its light to fade along it
static constexpr float BeatsOfLight = 2;
static constexpr float FastestLight = 0.05f; ///< of a sound block
static constexpr float Afterglow = 0.3f; ///< light that stays until the next bolt
static constexpr float FollowSeconds = 0.06f; ///< of the rings

zqDiscVisualizer::zqDiscVisualizer()
{
    m_fps = 40;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    setPixelShader(&m_wheel);
    for (Bolt& bolt : m_bolts)
        shape(bolt);
}

bool zqDiscVisualizer::isSilent() const
{
    return m_musicManager->isSilent() || m_musicManager->isSilent2() || m_musicManager->m_vantrelGate->isSilent();
}

bool zqDiscVisualizer::isBeat() const
{
    return m_musicManager->tempoTrackerFast()->output() >= 1 || m_musicManager->m_tempoAc117->bestPhase >= 1
        || m_musicManager->m_tempoAc40->bestPhase >= 1;
}

void zqDiscVisualizer::onUpdate(zqSoundData*, float)
{
    const std::array<const zqTempoAC*, Bolts> tempos = {m_musicManager->m_tempoAc175, m_musicManager->m_tempoAc117,
        m_musicManager->m_tempoAc40, m_musicManager->m_tempoAc20};
    const bool strikes = isBeat() && !isSilent();
    for (int i = 0; i < Bolts; ++i) {
        Bolt& bolt = m_bolts[i];
        if (strikes && bolt.progress >= 1) {
            shape(bolt);
            bolt.progress = 0;
            bolt.speed = std::min(FastestLight, 1 / (BeatsOfLight * float(std::max(1, tempos[i]->bestLag))));
        }
        bolt.progress = std::min(1.0f, bolt.progress + bolt.speed);
    }
}

/// A step out from ring to ring, each to one side or the other.
void zqDiscVisualizer::shape(Bolt& bolt)
{
    float angle = zqMaths::rndFloatBetween(0, zqMaths::TwoPi);
    for (int ring = 0; ring <= Rings; ++ring)
        bolt.angles[ring] = angle += zqMaths::rndSign() * zqMaths::rndFloatBetween(0.3f, 1) / float(3 + ring);
}

void zqDiscVisualizer::draw()
{
    const float follow = std::min(1.0f, seconds() / FollowSeconds);
    m_inner += (0.1f + 0.4f * m_musicManager->bass() - m_inner) * follow;
    m_outer += (0.8f + 0.1f * m_musicManager->m_musicReactor4->signalOutput - m_outer) * follow;
    turn(m_spin);

    drawRing(m_inner);
    for (const Bolt& bolt : m_bolts)
        drawBolt(bolt);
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
    const float rotation = m_spin.value - m_musicManager->m_hybridAnima->level * zqMaths::TwoPi;
    const auto corner = [&](int ring) {
        const float angle = bolt.angles[ring] + rotation;
        const float radius = m_inner + (m_outer - m_inner) * float(ring) / Rings;
        return zqVec3(std::cos(angle), std::sin(angle), 0) * radius;
    };
    drawLine(Rings * PiecesOfStep, [&](float way) {
        const int ring = std::min(int(way * Rings), Rings - 1);
        const zqVec3 from = corner(ring);
        const float light = std::max(Afterglow, 1 - std::fabs(way - 2 * bolt.progress));
        return Vertex{
            from + (corner(ring + 1) - from) * (way * Rings - float(ring)), zqColorUtil::colorHSV(0, 0, light)};
    });
}
