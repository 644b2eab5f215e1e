#include "zqVoiceVisualizer.h"

#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float VoiceGain = 14;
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

void zqVoiceVisualizer::onUpdate(zqSoundData* sound, float)
{
    for (unsigned i = 0; i < m_wave.size(); ++i)
        m_wave[i] = sound->GetWaveformL(i) + sound->GetWaveformR(i);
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
