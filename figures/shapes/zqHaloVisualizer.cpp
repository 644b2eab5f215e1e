#include "zqHaloVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqFilterMath.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr float HaloRadius = 1.7f; ///< just fits, however it is turned
static constexpr float Raised = 0.15f; ///< or one would see it hang below the middle
static constexpr float WaveHeight = 0.4f;
static constexpr float TremorHeight = 0.07f;
static constexpr int TremorWaves = 60; ///< round a ring
static constexpr int HaloPieces = 6 * TremorWaves;

zqHaloVisualizer::zqHaloVisualizer()
{
    m_is3d = true;
    m_scan.cornerDwell = 0;
    setPixelShader(&m_wheel);
}

void zqHaloVisualizer::draw()
{
    turn(m_tilt);
    drift(m_drift);
    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(60), 3.66f);
    m_renderer->translate3(0, Raised, 0);
    const float loudness = zqLoudness::of(m_music).beats();
    const float tremor = m_tremor.update(zqMaths::normLog(loudness, 1.0f / 3), seconds());
    drawRing(5, zqFilterMath::thereAndBack(2 * m_music.tempo20.phase), tremor);
    drawRing(4, zqFilterMath::thereAndBack(2 * m_music.tempo40.phase), tremor);
    drawRing(3, m_music.reactor3.walkPhase, tremor);
}

/// `phase` of the waves in turns.
void zqHaloVisualizer::drawRing(int waves, float phase, float tremor)
{
    const float tilt = 0.083f + 0.063f * std::cos(m_tilt.value);
    const zqTurn tilted = zqTurn().turnedX(tilt);
    drawLine(HaloPieces, [&](float way) {
        const float around = way * zqMaths::TwoPi;
        const float wave = float(waves) * around + phase * zqMaths::TwoPi + m_drift.value;
        const float depth = -std::cos(around); // begins behind
        const float light = std::clamp(0.125f * HaloRadius * depth + 0.75f, 0.25f, 1.0f);
        const float height = WaveHeight * std::sin(wave) + TremorHeight * tremor * std::sin(TremorWaves * around);
        return Vertex{tilted({-HaloRadius * std::sin(around), height, HaloRadius * depth}),
            zqColorUtil::colorRGBf(light, light, light)};
    });
}
