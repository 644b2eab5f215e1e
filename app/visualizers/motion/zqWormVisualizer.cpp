#include "zqWormVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr float SamplesPerSecond = 480;
static constexpr int BeadLength = 8; ///< samples; the gap behind it is as long
static constexpr float SlowestCrawl = 0.5f; ///< by the fastest one
static constexpr float AboutYPerSecond = 7; ///< radians
static constexpr float AboutXPerSecond = 16;
static constexpr float BendPerSecond = 0.26f;
static constexpr float SpreadPerBlock = 0.05f; ///< share of the way

zqWormVisualizer::zqWormVisualizer()
    : m_bands({0.33f, 0.07f, 0.18f, 0.7f, 0.46f, 0.38f, 0.6f, 0.4f, 0.2f},
        {0.33f, 0.5f, 0.22f, 0.48f, 0.33f, 0.11f, 0.5f, 0.3f, 0.2f},
        {0.25f, 0.92f, 0.3f, 0.2f, 0.23f, 0.08f, 0.4f, 0.2f, 0.1f})
{
    m_is3d = true;
    m_scan.startWait = 3;
    m_scan.cornerDwell = 0;
    m_bands.bass.spinSensitivity = 0.95f;
    m_bands.mids.spinSensitivity = 0.9f;
    m_bands.high.spinSensitivity = 0.85f;
    m_light.fill(0);
    for (int i = 0; i < Samples; ++i)
        crawl();
    setPixelShader(&m_wheel);
}

void zqWormVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    m_bands.process(*sound);
    m_treble = std::clamp(m_bands.high.output, 0.1f, 0.5f);
    m_spread += (m_treble - m_spread) * SpreadPerBlock;
    m_light.push(m_treble);
    m_hurry += 2.5f * m_treble * seconds;
    m_hurry -= std::floor(m_hurry);
}

void zqWormVisualizer::crawl()
{
    const float bend = BendPerSecond * (0.2f + m_bands.bass.output - m_bands.mids.output / 7);
    const float speed = zqColorUtil::lerpF(SlowestCrawl, 1, m_hurry);
    angleIncrement(m_bend, bend / SamplesPerSecond);
    angleIncrement(m_aboutY, AboutYPerSecond * speed / SamplesPerSecond);
    angleIncrement(m_aboutX, AboutXPerSecond * speed / SamplesPerSecond);
    m_body.push(head());
    m_step = (m_step + 1) % (2 * BeadLength);
}

zqWormVisualizer::Sample zqWormVisualizer::head() const
{
    // Never near the x axis, about which the large turns would leave it where it is.
    const zqTurn small = zqTurn().turnedY(0.8f * std::sin(5 * m_bend)).turnedX(9 * m_bend);
    const zqTurn large = zqTurn().turnedX(m_aboutX).turnedY(m_aboutY);
    const auto placed = [&](float aside) {
        return large(zqVec3(0, 0, 0.2f) + small({aside, 0, 1}));
    };
    const float aside = 0.67f * std::max(m_spread, 0.2f);
    return {placed(-aside), placed(aside)};
}

void zqWormVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 0.88f * SceneCamera::scaleForView(60), 2.5f);
    for (m_due += SamplesPerSecond * seconds(); m_due >= 1; --m_due)
        crawl();
    const zqTurn pose
        = zqTurn().turnedX(zqMaths::TwoPi * m_bands.bass.spinPhase).turnedY(zqMaths::TwoPi * m_bands.mids.spinPhase);
    drawTrack(&Sample::left, false, pose);
    drawTrack(&Sample::right, true, pose);
}

void zqWormVisualizer::drawTrack(zqVec3 Sample::*track, bool startsWithGap, const zqTurn& pose)
{
    drawLine(Samples - 1, [&](float way) {
        const int age = int(std::lround(way * (Samples - 1)));
        const int step = (m_step + 2 * Samples - age) / BeadLength;
        const bool isGap = (step % 2 == 1) != startsWithGap;
        const float light = 1.6f * m_light[int(way * 11.99f)] + 0.6f;
        return Vertex{
            pose(m_body[age].*track), isGap ? 0 : zqColorUtil::shaded(0xFFFFFF, 1 - clamp01(light * (1 - way * way)))};
    });
}
