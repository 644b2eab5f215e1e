#include "zqSpectrumCircleVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqLoudness.h"
#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int BandsOfOctave = 36; ///< in a turn
static constexpr int Bands = 3 * BandsOfOctave;
static constexpr float RestRadius = 0.15f;
static constexpr float RadiusOfLevel = 0.85f;
static constexpr float IdleWidth = 0.45f; ///< by which the spiral opens from its first to its last turn, as it breathes
/// Shares of the spiral that rise from the ring and fall back to it.
static constexpr float Rise = 1.0f / Bands;
static constexpr float Fall = 1 / 3.5f;

zqSpectrumCircleVisualizer::zqSpectrumCircleVisualizer()
{
    m_is3d = true;
    m_fps = 46;
}

void zqSpectrumCircleVisualizer::onUpdate(zqSoundData* sound, float)
{
    m_lastLevels = m_levels;
    for (size_t i = 0; i < m_levels.size(); ++i) {
        const float hz = float(FirstBin + int(i)) * zqSoundData::BinHz;
        m_levels[i] = liftedLevel(sound->GetFFTInFreqRange(hz, hz, true, true, true), 1 / 1.7f, 8);
    }
}

void zqSpectrumCircleVisualizer::draw()
{
    turn(m_breath);
    drawSpiral(-1);
    drawSpiral(1);
}

/// The spiral or, with side -1, its mirror image.
void zqSpectrumCircleVisualizer::drawSpiral(float side)
{
    const float width = idle() * IdleWidth * (1 + 0.5f * std::sin(m_breath.value));
    drawLine(Bands - 1, [&](float way) {
        const float octave = std::round(way * (Bands - 1)) / BandsOfOctave;
        const float level = levelAt(octave) * clamp01(way / Rise) * clamp01((1 - way) / Fall);
        const float radius = RestRadius + std::max(RadiusOfLevel * level, width * way);
        const float angle = (octave + 0.25f) * zqMaths::TwoPi;
        return Vertex{{side * radius * std::cos(angle), radius * std::sin(angle), -0.125f},
            zqColorUtil::colorHSV(360 * way, 1, 1)};
    });
}

float zqSpectrumCircleVisualizer::levelAt(float octave) const
{
    const auto bin = size_t(FirstBin * (std::exp2(octave) - 1));
    return (m_levels[bin] + m_lastLevels[bin]) / 2;
}
