#include "zqSpectrum3dOneVisualizer.h"

#include "SceneCamera.h"
#include "zq3dBezierCurve.h"
#include "zqMathSpectrum.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

/// Where each band ends, in slices of 90 Hz.
constexpr int Slices = 200;
const std::vector<int> BandEnds
    = {1, 2, 5, 8, 12, 16, 21, 26, 32, 37, 43, 49, 55, 62, 68, 75, 81, 88, 95, 102, 109, 115, 122, 130};

struct Ring
{
    unsigned ground;
    unsigned raised;
    float size;
    float height; ///< of the tips; the notches lie between them and the middle
};
constexpr Ring AllRings[] = {
    {0x7FFF00, 0xFF0000, 1.39f, -0.0957f},
    {0x007FFF, 0x00FF00, 1.2226f, -0.0268f},
    {0xFF00FF, 0x0000FF, 0.8818f, 0.042f},
};

constexpr float RockBound = zqMaths::Pi / 4;
constexpr float Ground = -0.5f;

constexpr int PiecesPerCurve = 12;

zqVec3 onRing(float radius, float turns, float z)
{
    return {radius * std::cos(zqMaths::TwoPi * turns), radius * std::sin(zqMaths::TwoPi * turns), z};
}

} // namespace

zqSpectrum3dOneVisualizer::zqSpectrum3dOneVisualizer()
    : m_spectrum(Bands)
{
    m_is3d = true;
    m_fps = 60;
    m_stepsPerSecond = 60;
    setTriggers({{0, Turns}, {0, RockX}, {0, RockY}});
    setSteps({{Rings, 1}, {1, 2}, {1, 8}});
}

void zqSpectrum3dOneVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    zqVantrelVisualizer::onUpdate(sound, seconds);
    zqMathSpectrum::getNormalizedSpectrumValueFromInterval(sound, BandEnds, Slices, m_spectrum);
    for (int i = 0; i < Bands; ++i)
        m_levels[i].update(isSilent() ? 0 : m_spectrum[i], seconds);
    m_loudness.update(zqMaths::normExp(m_music.level, 1), seconds);
}

void zqSpectrum3dOneVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Turns) {
        zqAnimatedAngle& turn = m_turns[step];
        turn = {turn.value, speedForTurns(float(zqRandomGenerator::instance()->generate(1, 3)), 16), -turn.direction};
    } else if (family == RockX) {
        m_rockX = {m_rockX.value, speedForTurns(1, 16), -m_rockY.direction};
    } else {
        m_rockY = {m_rockY.value, speedForTurns(1, 16), -m_rockY.direction};
    }
}

void zqSpectrum3dOneVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 1.8f);
    turn(m_breath);
    swing(m_rockX, -RockBound, RockBound);
    swing(m_rockY, -RockBound, RockBound);
    for (int i = 0; i < Rings; ++i) {
        turn(m_turns[i]);
        drawRing(i);
    }
}

/// Idle petals breathe, a wave round the flower.
float zqSpectrum3dOneVisualizer::levelOf(int ring, int petal) const
{
    const float breath = 0.5f + 0.3f * std::sin(m_breath.value + zqMaths::TwoPi * float(petal) / Petals + float(ring));
    return std::max(m_levels[petal % Petals * Rings + ring].value(), idle() * breath);
}

/// From tip to notch to tip; the curves stand at right angles to the radius at both, so the outline has no corners.
void zqSpectrum3dOneVisualizer::drawRing(int i)
{
    constexpr float Round = 0.01875f; ///< turns, how far a tip or a notch reaches to its sides
    const Ring& ring = AllRings[i];
    const float loudness = std::max(m_loudness.value(), 0.6f * idle());
    const float size = ring.size + 0.1f * loudness;
    const float notchRadius = 0.35f * size;
    const float notchZ = Ground + 0.35f * loudness + 0.75f * ring.height;
    const zqTurn pose = zqTurn().turnedZ(m_turns[i].value).turnedX(m_rockX.value).turnedY(m_rockY.value);

    const auto curveAt = [&](int half) {
        // Odd halves lead from a notch to the next tip.
        const int petal = (half + 1) / 2;
        const float side = half % 2 == 0 ? 1 : -1;
        const float tipTurns = float(petal) / Petals;
        const float notchTurns = tipTurns + side * 0.5f / Petals;
        const float level = levelOf(i, petal);
        const float tipRadius = (0.35f + 0.3f * level) * size;
        const float tipZ = Ground + 0.37f * loudness + 0.5f * level + ring.height;
        zq3dBezierCurve curve{onRing(tipRadius, tipTurns, tipZ), onRing(notchRadius, notchTurns, notchZ),
            onRing(1.1f * tipRadius, tipTurns + side * Round, tipZ),
            onRing(0.9f * notchRadius, notchTurns - side * Round, notchZ)};
        if (side < 0) {
            std::swap(curve.start, curve.end);
            std::swap(curve.control1, curve.control2);
        }
        return curve;
    };
    constexpr int Curves = 2 * Petals;
    std::array<zq3dBezierCurve, Curves> curves;
    for (int half = 0; half < Curves; ++half)
        curves[half] = curveAt(half);
    drawLine(Curves * PiecesPerCurve, [&](float way) {
        const float place = way * Curves;
        const int half = std::min(int(place), Curves - 1);
        const zqVec3 point = curves[half].getPoint(place - float(half));
        return Vertex{pose(point), zqColorUtil::mix(ring.ground, ring.raised, 1.3f * std::fabs(point.z - Ground))};
    });
}
