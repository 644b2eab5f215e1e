#include "zqTerraVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float Swell = 0.05f;

/// Lifts quiet notes, so that they show, too. What is below a sixth then lies flat.
static float heightOf(float level)
{
    const float lifted = std::pow(level, 1 / 1.7f);
    return clamp01(1 + std::log(lifted) / std::log(6.0f));
}

zqTerraVisualizer::zqTerraVisualizer(Colors colors)
    : m_colors(colors)
{
    m_fps = 60;
    m_scan.cornerDwell = 0;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
    m_fade.symmetricX = true;
    m_heard.fill({});
}

void zqTerraVisualizer::onUpdate(zqSoundData* sound, float)
{
    constexpr float HalfOctave = 1.414f;
    float hz = 60;
    Ridge heights;
    for (float& height : heights) {
        const float level = sound->GetFFTInFreqRange(hz, hz * HalfOctave, true, m_colors == AcrossBands, true);
        height = heightOf(level);
        hz *= HalfOctave;
    }
    m_heard.push(heights);
}

void zqTerraVisualizer::draw()
{
    m_fade.followMusic(m_music);
    if (m_colors == ByHeight)
        m_fade.phase = 0;
    turn(m_swell);
    for (int row = 0; row < Rows; ++row) {
        Ridge ridge = m_heard[2 * row];
        for (size_t band = 0; band < ridge.size(); ++band)
            ridge[band] = (ridge[band] + m_heard[2 * row + 1][band]) / 2;
        drawRidge(ridge, float(row) / (Rows - 1));
    }
}

/// The far edge lies at nearness 0, the near one at 1.
void zqTerraVisualizer::drawRidge(const Ridge& ridge, float nearness)
{
    const float size = 1 / (1 + 1.3f * (1 - nearness));
    const float ground = 0.95f - 1.8f * size;
    drawLine(Pieces, [&](float way) {
        const float place = way * (Bands - 1);
        const int band = std::min(int(place), Bands - 2);
        const float x = 2 * way - 1;
        const float swell = idle() * Swell * (1 + std::sin(5 * x + 7 * nearness - m_swell.value));
        const float height = zqColorUtil::lerpF(ridge[band], ridge[band + 1], place - float(band)) + swell;
        return Vertex{{0.98f * x * size, ground + height * size, 0}, colorAt(x, height, nearness)};
    });
}

unsigned zqTerraVisualizer::colorAt(float x, float height, float nearness)
{
    const bool isByHeight = m_colors == ByHeight;
    unsigned color = isByHeight ? zqColorUtil::shaded(0xFFFFFF, std::pow(x * x, 0.33f)) : 0xFFFFFF;
    float place = isByHeight ? height : x / 2;
    float depth = 1 - 2 * nearness;
    m_fade.ShaderFunc(&place, &depth, &color);
    return color;
}
