#include "zqVoiceVisualizer.h"

#include "AudioBlock.h"
#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float VoiceGain = 14;
static constexpr float Freshness = 0.5f; ///< share of the newest sound in the wave
static constexpr float Width = 0.99f;
static constexpr int VoicePieces
    = 256; ///< of the string; a beam that had to turn at each sample of a hiss would flicker

zqVoiceVisualizer::zqVoiceVisualizer()
{
    m_fps = 60;
    m_scan = {1.0f / 30, 4, 0, 50, false};
    m_fade.symmetricX = true;
    setPixelShader(&m_fade);
}

/// Where a block resembles the wave before it most, so that a tone stands still.
template <class Block, class Wave> static size_t findLikeness(const Block& block, const Wave& wave)
{
    constexpr size_t Step = 5; // near enough for the eye
    size_t best = 0;
    float bestLikeness = 0;
    for (size_t start = 0; start < block.size() - wave.size(); start += 2) {
        float likeness = 0;
        for (size_t i = 0; i < wave.size(); i += Step)
            likeness += block[start + i] * wave[i];
        if (likeness > bestLikeness) {
            bestLikeness = likeness;
            best = start;
        }
    }
    return best;
}

void zqVoiceVisualizer::onUpdate(zqSoundData* sound, float)
{
    std::array<float, AudioBlock::Frames> block;
    for (unsigned i = 0; i < block.size(); ++i)
        block[i] = sound->GetWaveformL(i) + sound->GetWaveformR(i);
    const float* found = &block[findLikeness(block, m_wave)];
    for (float& sample : m_wave)
        sample += Freshness * (*found++ - sample);
}

void zqVoiceVisualizer::draw()
{
    m_fade.followMusic(m_music);
    drawLine(VoicePieces, [&](float way) {
        const float x = -std::cos(way * zqMaths::Pi);
        const float wave = m_wave[size_t(std::lround(way * (Samples - 1)))];
        const float height = std::clamp((1 - x * x) * wave * VoiceGain, -1.0f, 1.0f);
        return Vertex{{Width * x, height, 0}, 0xFFFFFF};
    });
}
