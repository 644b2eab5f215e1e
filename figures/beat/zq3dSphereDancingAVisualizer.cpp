#include "zq3dSphereDancingAVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr float LowestWaves = 0.001f; ///< radians
constexpr float HighestWaves = 0.3f;
constexpr int SpherePieces = 150;
constexpr unsigned UpperPole = 0x0066FF;
constexpr unsigned LowerPole = 0xFF0000;
constexpr float SphereShade = 0.8f;

} // namespace

zq3dSphereDancingAVisualizer::zq3dSphereDancingAVisualizer()
    : m_rings(this, {{&Ring::waves, Waves}})
{
    m_is3d = true;
    m_scan.cornerDwell = 0;
    std::vector<Trigger> triggers = {{0, Slide}, {0, Dance}};
    for (int i = 0; i < Rings; ++i) {
        m_spins[i] = {0, 0.01f, i % 2 == 0 ? -1.0f : 1.0f};
        triggers.push_back({i, Waves});
    }
    setTriggers(triggers);
    setSteps({{1, 2}, {1, 2}, {1, 1}});
}

void zq3dSphereDancingAVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int)
{
    if (family == Waves) {
        m_rings.target(anim).waves
            = zqMaths::rndFloatBetweenWithInterval(LowestWaves, HighestWaves, m_rings.now(anim).waves, 40, 70);
    } else if (family == Slide) {
        m_slide.speed = speedForTurns(1, 8);
        m_slide.direction = m_spins[0].direction;
    } else {
        for (zqAnimatedAngle& spin : m_spins)
            spin = {spin.value, speedForTurns(1, 8), -spin.direction};
        m_globeX = {m_globeX.value, speedForTurns(5, 32), -m_globeX.direction};
        m_globeY.speed = speedForTurns(5, 32);
    }
}

void zq3dSphereDancingAVisualizer::draw()
{
    for (int i = 0; i < Rings; ++i)
        drawRing(i);
    for (zqAnimatedAngle& spin : m_spins)
        turn(spin);
    turn(m_globeX);
    turn(m_globeY);
    if (isStepRunning(0, Slide))
        turn(m_slide);
}

void zq3dSphereDancingAVisualizer::drawRing(int i)
{
    const zqTurn pose = zqTurn().turnedZ(m_spins[i].value).turnedY(m_globeY.value).turnedX(m_globeX.value);
    const float waves = m_rings.shown(i).waves;
    const auto lobes = float(2 * i + 3);
    const float latitude = zqMaths::TwoPi * float(i) / Rings - 1 + m_slide.value;
    drawLine(SpherePieces, [&](float way) {
        const float around = zqMaths::TwoPi * way;
        const float down = latitude + waves * std::sin(lobes * around); // from the upper pole
        const float height = std::cos(down);
        const zqVec3 place = pose({std::sin(down) * std::cos(around), std::sin(down) * std::sin(around), height});
        const unsigned pole = height > 0 ? UpperPole : LowerPole;
        const unsigned color = zqColorUtil::mix(FourteenColors[i], pole, std::fabs(height));
        return Vertex{place, shadedByDepth(color, place.z, SphereShade)};
    });
}
