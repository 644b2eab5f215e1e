#include "zqLissajousVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr float LissajousGain = 6;
static constexpr float LongestStep = 1.0f / 30; ///< of the point, on each axis
static constexpr float ShortStep = 1.0f / 90;
static constexpr float DimmestJump = 0.33f;
static constexpr float StillStep = 0.0005f;
static constexpr float StillPoint = 0.05f; ///< light of a point that rests, as all do in silence
static constexpr float DimmestChannel = 0.25f;
static constexpr float ColorTurnsPerBeat = 0.0021333334f; ///< a point

zqLissajousVisualizer::zqLissajousVisualizer()
{
    m_fps = 60;
}

void zqLissajousVisualizer::onShouldStart()
{
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = params.off_speed = 0.1f;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
    params.max_framelen = 2 * params.rate / m_fps;
    m_renderer->setRenderParams(&params);
}

void zqLissajousVisualizer::onUpdate(zqSoundData* sound, float)
{
    m_wave.clear();
    m_wave.add(*sound, m_music.isSilent);
}

/// Far jumps of the wave shine, small ones glow, and what rests is dim. `rest`, the share of the block that is still to
/// come, fades it out.
static float lightOf(float jump, float rest)
{
    const float nearness = clamp01((LongestStep - jump) / (LongestStep - ShortStep));
    const float brightness = zqColorUtil::lerpF(1, DimmestJump, nearness * nearness);
    return clamp01(2 * (brightness + 0.5f) * rest) * (jump < StillStep ? StillPoint : 1);
}

void zqLissajousVisualizer::draw()
{
    const float colorStep = m_music.fastBpm / 60 * ColorTurnsPerBeat;
    const auto follow = [](float& position, float target) {
        position = clampf(target, position - LongestStep, position + LongestStep);
    };

    m_wave.waitForSound();
    m_renderer->begin(OL_POINTS);
    float rest = float(m_wave.size()) - 0.5f;
    for (const zqVec2& sample : m_wave) {
        const zqVec2 target{clampf(LissajousGain * sample.x, -1, 1), clampf(LissajousGain * sample.y, -1, 1)};
        const float light = lightOf(m_point.distance(target), rest-- / float(m_wave.size()));
        follow(m_point.x, target.x);
        follow(m_point.y, target.y);

        m_colorPhase += colorStep;
        m_colorPhase -= std::floor(m_colorPhase);
        const float red = 0.5f + 0.5f * std::sin(zqMaths::TwoPi * m_colorPhase);
        const unsigned color = zqColorUtil::colorRGBf(
            light * std::max(red, DimmestChannel), 0, light * std::max(1 - red, DimmestChannel));
        m_renderer->vertex(3 * m_point.x - m_point.y, 3 * m_point.y - m_point.x, color);
    }
    m_renderer->end();
}
