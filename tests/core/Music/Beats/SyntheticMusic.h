#pragma once

#include "AudioBlock.h"
#include "zqSoundData.h"

#include <cmath>
#include <random>

/// A small band: a drum on every beat, a hi-hat between the beats, over a steady chord.
class SyntheticMusic
{
public:
    float bpm = 120;
    float volume = 0.8f;

    /// The next sound block, half of it known from the block before.
    const zqSoundData* next()
    {
        auto& samples = m_block.samples;
        std::copy(samples.begin() + 2 * AudioBlock::HopFrames, samples.end(), samples.begin());
        for (int i = AudioBlock::HopFrames; i < AudioBlock::Frames; ++i)
            samples[2 * i] = samples[2 * i + 1] = volume * sample();
        m_data.Update(m_block);
        return &m_data;
    }

    /// Whether a beat began with the block last made.
    bool isBeat() const { return m_isBeat; }

private:
    float sample()
    {
        if (m_blockFrame == 0)
            m_isBeat = false;
        m_blockFrame = (m_blockFrame + 1) % AudioBlock::HopFrames;

        m_beat += bpm / 60 / AudioBlock::SampleRate;
        if (m_beat >= 1) {
            m_beat -= 1;
            m_isBeat = true;
        }
        m_seconds += 1.0 / AudioBlock::SampleRate;

        const float sinceBeat = m_beat * 60 / bpm;
        const float sinceOffbeat = std::fmod(m_beat + 0.5f, 1.0f) * 60 / bpm;
        const float noise = m_noise(m_random);
        const float click = noise * std::exp(-150 * sinceBeat);
        const float drum
            = std::sin(2 * M_PI * (50 * sinceBeat + 8 * (1 - std::exp(-30 * sinceBeat)))) * std::exp(-9 * sinceBeat);
        const float hat = noise * std::exp(-60 * sinceOffbeat);
        const float chord = std::sin(2 * M_PI * 220 * m_seconds) + std::sin(2 * M_PI * 277.2 * m_seconds);
        return 0.6f * drum + 0.25f * click + 0.08f * hat + 0.03f * chord;
    }

    AudioBlock m_block;
    zqSoundData m_data;
    std::mt19937 m_random{1};
    std::uniform_real_distribution<float> m_noise{-1, 1};
    double m_seconds = 0;
    double m_beat = 0; ///< place within the beat, 0 to 1
    int m_blockFrame = 0;
    bool m_isBeat = false;
};
