#include "zq2dSpaceVisualizer.h"

#include "LaserPoint.h"
#include "zqClamp.h"
#include "zqMaths.h"

#include <cmath>

static constexpr int PiecesOfMesh = 9;
static constexpr float RingsPerSecond = zqMaths::TwoPi / 4; ///< of light, with the loudest mids
static constexpr float HeightOfRipple = 0.125f;
static constexpr float HalfPiece = 0.5f / PiecesOfMesh;
static constexpr float Dot = 1.0f / 3; ///< reach of a crossing's light, by the mesh

zq2dSpaceVisualizer::zq2dSpaceVisualizer(const Settings& settings)
    : m_settings(settings)
    , m_bands({0.33f, 0.07f, 0.18f, 0.7f, 0.46f, 0.38f, 0.75f, 0.75f, 0.75f},
          {0.33f, 0.5f, 0.22f, 0.48f, 0.33f, 0.11f, 0.5f, 0.5f, 0.5f},
          {0.25f, 0.12f, 0.3f, 0.44f, 0, 0.6f, 0.25f, 0.15f, 0.15f})
{
    m_bands.high.spinSpeedup = 1.9375f;
    m_scan.cornerDwell = 0;
    setPixelShader(&m_wheel);
}

void zq2dSpaceVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    m_bands.process(*sound);
    const float mids = m_bands.mids.output;
    const float turn = (1.25f * m_bands.bass.output - m_bands.high.output) * 0.75f * zqMaths::TwoPi * seconds;
    if (m_settings.shape == Ripples) {
        m_wave = m_bands.high.spinPhase * zqMaths::TwoPi;
        angleIncrement(m_turn, turn);
    } else if (m_bands.bass.beatTracker.bestphase() < 0.5f) {
        angleIncrement(m_wave, RingsPerSecond * mids * mids * zqMaths::TwoPi * seconds);
    } else {
        angleIncrement(m_turn, turn);
    }
}

void zq2dSpaceVisualizer::draw()
{
    drift(m_drift);
    const float loudness = zqLoudness::of(m_music).beats();
    const float spread = 1.5f + 0.5f * zqMaths::normLog(m_spread.update(loudness, seconds()), 1.0f / 3);
    drawLines(false, spread);
    drawLines(true, spread);
}

/// All lines of one direction in one stroke, there and back by turns.
void zq2dSpaceVisualizer::drawLines(bool isUpright, float spread)
{
    const int size = m_settings.size;
    const int meshes = size * size - 1; // those at the ends of the lines, too
    const float scale = m_settings.shape == Flower ? 0.82f : 0.65f;
    const auto place = [&](int crossing) {
        const int line = crossing / size;
        const int along = crossing % size;
        const auto coordinate = [&](int i) {
            return ((float(i) + 0.5f) / float(size) - 0.5f) * spread;
        };
        return zqVec3(coordinate(line % 2 == 0 ? along : size - 1 - along), coordinate(line), 0);
    };
    drawLine(meshes * PiecesOfMesh, [&](float way) {
        const float position = way * float(meshes);
        const int crossing = std::min(int(position), meshes - 1);
        const float part = position - float(crossing);
        const zqVec3 point = place(crossing) + (place(crossing + 1) - place(crossing)) * part;
        const bool isLit = !m_settings.isDotted || std::fabs(part - HalfPiece - 0.5f) > 0.5f - Dot;
        LaserPoint bent;
        bent.x = isUpright ? -point.y : point.x;
        bent.y = isUpright ? point.x : point.y;
        bent.r = bent.g = bent.b = isLit ? 1 : 0;
        bent = folded(bent);
        return Vertex{{scale * bent.x, scale * bent.y, 0}, bent.c32()};
    });
}

LaserPoint zq2dSpaceVisualizer::folded(LaserPoint point) const
{
    const float wave = m_wave + m_drift.value;
    if (m_settings.shape == Flower) {
        point = filter_circlefy(filter_rotate(point, m_turn + m_drift.value), 1);
        return filter_rippleColor(point, 1.5f, -wave / zqMaths::TwoPi, 1);
    }
    return filter_rotate(filter_ripple(point, wave, wave, HeightOfRipple), m_turn + m_drift.value);
}
