#pragma once

#include "AudioBlock.h"

#include <cmath>
#include <random>

/// Plays a simple dance track block by block: a kick on every beat, a snare on every second, hats between them, a bass
/// line and chords over four beats. `volume` 0 is silence.
class SyntheticMusic
{
public:
    float bpm = 120;
    float volume = 0.7f;
    float hats = 0.1f; ///< how loud they are

    const AudioBlock& next()
    {
        constexpr int Hop = AudioBlock::HopFrames;
        std::copy(m_block.samples.begin() + 2 * Hop, m_block.samples.end(), m_block.samples.begin());
        m_beatStarted = false;
        for (int i = 0; i < Hop; ++i) {
            const float sample = volume * nextSample();
            m_block.samples[2 * (Hop + i)] = m_block.samples[2 * (Hop + i) + 1] = sample;
        }
        return m_block;
    }

    /// Whether a kick began in the newest half of the last block.
    bool beatStarted() const { return m_beatStarted; }

private:
    float nextSample()
    {
        constexpr float Step = 1.0f / AudioBlock::SampleRate;
        m_beat += double(bpm) / 60 * Step;
        if (m_beat >= 1) {
            m_beat -= 1;
            m_beatNumber = (m_beatNumber + 1) % 4;
            m_beatStarted = true;
        }
        const float sinceBeat = float(m_beat) * 60 / bpm;
        const float sinceHat = std::fmod(float(m_beat) + 0.5f, 1.0f) * 60 / bpm;
        const float noise = std::uniform_real_distribution<float>(-1, 1)(m_random);

        static constexpr float Roots[] = {110, 110, 131, 98};
        const float root = Roots[m_beatNumber];
        m_kick += Step * (45 + 350 * std::exp(-sinceBeat * 60));
        const float kick = 0.9f * std::exp(-sinceBeat * 9) * sine(m_kick);
        const float snare = m_beatNumber % 2 ? 0.3f * std::exp(-sinceBeat * 18) * noise : 0;
        const float hat = hats * std::exp(-sinceHat * 50) * noise;
        const float strings = 0.2f * saw(m_tones[0], root * Step)
            + 0.3f * std::exp(-sinceBeat * 4)
                * (saw(m_tones[1], 2 * root * Step) + saw(m_tones[2], 3 * root * Step)
                    + saw(m_tones[3], 4.76f * root * Step));
        m_soft += 0.2f * (strings - m_soft); // fades above 1.5 kHz
        return std::tanh(kick + snare + hat + m_soft);
    }

    static float sine(double turns) { return std::sin(2 * float(M_PI) * float(turns - std::floor(turns))); }
    static float saw(double& turns, float step)
    {
        turns += step;
        turns -= std::floor(turns);
        return 2 * float(turns) - 1;
    }

    AudioBlock m_block;
    std::minstd_rand m_random;
    double m_beat = 0; ///< 0 to 1 within the beat
    double m_kick = 0; ///< turns of the oscillators
    double m_tones[4] = {};
    float m_soft = 0;
    int m_beatNumber = 0;
    bool m_beatStarted = false;
};
