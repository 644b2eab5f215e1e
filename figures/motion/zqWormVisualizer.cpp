#include "zqWormVisualizer.h"

#include "AudioBlock.h"
#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr int BeadPoints = 8; ///< of the beam
static constexpr float DarkTail = 0.15f; ///< share of the body
static constexpr float DarkHead = 0.05f;
static constexpr float AboutYPerSecond = 20.3f; ///< radians, at the fastest crawl
static constexpr float AboutXPerSecond = 48.1f;
static constexpr float BendPerSecond = 0.26f;
static constexpr float HurryPerSecond = 2.5f;
static constexpr float Thickness = 0.675f; ///< from the axis to a bead, by the treble

zqWormVisualizer::zqWormVisualizer()
    : m_bands({0.33f, 0.07f, 0.18f, 0.7f, 0.46f, 0.38f, 0.6f, 0.4f, 0.2f},
        {0.33f, 0.5f, 0.22f, 0.48f, 0.33f, 0.11f, 0.5f, 0.3f, 0.2f},
        {0.25f, 0.92f, 0.3f, 0.2f, 0.23f, 0.08f, 0.4f, 0.2f, 0.1f})
{
    m_is3d = true;
    m_bands.bass.spinSensitivity = 0.95f;
    m_bands.mids.spinSensitivity = 0.9f;
    m_bands.high.spinSensitivity = 0.85f;
    for (int i = 0; i < Beads; ++i)
        crawl();
    setPixelShader(&m_wheel);
}

void zqWormVisualizer::onUpdate(zqSoundData* sound, float)
{
    m_bands.process(*sound);
    if (m_music.hasHeardMusic)
        crawl();
}

/// By a bead, every sound block.
void zqWormVisualizer::crawl()
{
    const float treble = std::clamp(m_bands.high.output, 0.1f, 0.5f);
    m_light.push(treble);
    m_hurry += HurryPerSecond * treble * AudioBlock::Seconds;
    m_hurry -= std::floor(m_hurry);
    angleIncrement(m_bend, BendPerSecond * (m_bands.bass.output - m_bands.mids.output / 7) * AudioBlock::Seconds);
    angleIncrement(m_aboutY, AboutYPerSecond * m_hurry * AudioBlock::Seconds);
    angleIncrement(m_aboutX, AboutXPerSecond * m_hurry * AudioBlock::Seconds);

    const zqTurn small = zqTurn().turnedY(5 * m_bend).turnedX(9 * m_bend);
    const zqTurn large = zqTurn().turnedX(m_aboutX).turnedY(m_aboutY);
    m_body.push(large(zqVec3(0, 0, 0.5f) + small({m_side * Thickness * treble, 0, 1})));
    m_side = -m_side;
}

void zqWormVisualizer::draw()
{
    if (!m_music.hasHeardMusic)
        for (m_due += AudioBlock::BlocksPerSecond * seconds(); m_due >= 1; --m_due)
            crawl();

    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(60), 3.125f);
    const zqTurn pose
        = zqTurn().turnedX(zqMaths::TwoPi * m_bands.bass.spinPhase).turnedY(zqMaths::TwoPi * m_bands.mids.spinPhase);
    m_renderer->begin(OL_POINTS);
    for (int i = Beads - 1; i >= 0; --i) {
        const float age = (float(i) + 0.5f) / Beads;
        const float light = (2.5f * m_light[int(age * float(m_light.size()))] + 0.33f) * (1 - age);
        const bool isDark = age < DarkHead || age > 1 - DarkTail;
        const zqVec3 place = pose(m_body[i]);
        m_renderer->vertex3(
            place.x, place.y, place.z, isDark ? 0 : zqColorUtil::shaded(0xFFFFFF, 1 - clamp01(light)), BeadPoints);
    }
    m_renderer->end();
}
