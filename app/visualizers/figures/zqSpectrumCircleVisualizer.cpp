#include "zqSpectrumCircleVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int StepsPerTurn = 36;
static constexpr int Steps = 3 * StepsPerTurn;
static constexpr float RestRadius = 0.15f;
static constexpr float RadiusOfLevel = 0.85f;
static constexpr float RestLight = 0.2f; ///< the turns lie one upon the other there
static constexpr float LightOfLevel = 3;
/// Shares of the spiral that rise from the centre and fall back to it.
static constexpr float Rise = 0.05f;
static constexpr float Fall = 1 / 3.5f;

zqSpectrumCircleVisualizer::zqSpectrumCircleVisualizer()
{
    m_is3d = true;
    setPosition({1, 1});
}

void zqSpectrumCircleVisualizer::onShouldStart()
{
    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = 1.0f / 60;
    params.off_speed = 0.02f;
    params.start_wait = params.corner_dwell = 4;
    params.start_dwell = params.end_dwell = 1;
    params.end_wait = 2;
    params.curve_angle = 0.8660254f;
    params.snap = 0.001f;
    params.render_flags = OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE;
    params.max_framelen = params.rate / targetFPS();
    m_renderer->setRenderParams(&params);
}

/// Lifts quiet notes, so that they bend the spiral too.
static float shaped(float level)
{
    level = std::pow(level, 1 / 1.7f);
    return clamp01(level > 0.125f ? std::log(level) / std::log(8.0f) + 1 : level);
}

void zqSpectrumCircleVisualizer::onUpdate(zqSoundData* sound, float)
{
    m_lastLevels = m_levels;
    for (size_t i = 0; i < m_levels.size(); ++i) {
        const float hz = float(FirstBin + int(i)) * zqSoundData::BinHz;
        m_levels[i] = shaped(sound->GetFFTInFreqRange(hz, hz, true, true, true));
    }
}

void zqSpectrumCircleVisualizer::draw()
{
    m_renderer->pushMatrix3();
    m_renderer->scale3(-1, 1, 1);
    drawSpiral();
    m_renderer->popMatrix3();
    drawSpiral();
}

void zqSpectrumCircleVisualizer::drawSpiral()
{
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i < Steps; ++i) {
        const float way = float(i) / Steps;
        const float turns = float(i) / StepsPerTurn;
        const float level = levelAt(turns) * clamp01(way / Rise) * clamp01((1 - way) / Fall);
        const float radius = RestRadius + RadiusOfLevel * level;
        const float angle = (turns + 0.25f) * zqMaths::TwoPi;
        m_renderer->vertex3(radius * std::cos(angle), radius * std::sin(angle), -0.125f,
            zqColorUtil::colorHSV(360 * way, 1, clamp01(RestLight + LightOfLevel * level)));
    }
    m_renderer->end();
}

/// The bins are far apart at these frequencies: the level glides from one to the next.
float zqSpectrumCircleVisualizer::levelAt(float octave) const
{
    const float position = FirstBin * (std::exp2(octave) - 1);
    const auto bin = std::min(size_t(position), m_levels.size() - 2);
    const float part = position - float(bin);
    const float glide = part * part * (3 - 2 * part);
    const float before = m_levels[bin] + m_lastLevels[bin];
    const float after = m_levels[bin + 1] + m_lastLevels[bin + 1];
    return zqColorUtil::lerpF(before, after, glide) / 2;
}
