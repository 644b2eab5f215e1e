#pragma once

#include "AudioBlock.h"
#include "zqFilterMusic.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"

#include <cmath>

/// Plays a bass drum and a hat over a held note at a steady tempo, block by block. All filters hear it while it lives.
class Drummer
{
public:
    zqMusicManager music;

    Drummer() { zqFilterMusic::setManager(&music); }
    ~Drummer() { zqFilterMusic::setManager(nullptr); }

    void playBlock(float bpm)
    {
        // Each block repeats the second half of the one before.
        const int first = m_frame - (AudioBlock::Frames - AudioBlock::HopFrames);
        AudioBlock block;
        for (int i = 0; i < AudioBlock::Frames; ++i)
            block.samples[2 * i] = block.samples[2 * i + 1] = bpm > 0 ? sampleAt(first + i, bpm) : 0;
        m_frame += AudioBlock::HopFrames;
        m_sound->Update(block);
        music.updateWith(m_sound, 1.0f / AudioBlock::BlocksPerSecond);
    }

private:
    static float sampleAt(int frame, float bpm)
    {
        const float beat = float(frame) / AudioBlock::SampleRate * bpm / 60;
        const float sinceDrum = (beat - std::floor(beat)) * 60 / bpm;
        const float sinceHat = (beat + 0.5f - std::floor(beat + 0.5f)) * 60 / bpm;
        const float hiss = float((unsigned(frame) * 2654435761u >> 16) & 0xFFFF) / 32768 - 1;
        return 0.7f * std::sin(2 * float(M_PI) * 60 * sinceDrum) * std::exp(-12 * sinceDrum)
            + 0.2f * hiss * std::exp(-60 * sinceHat)
            + 0.1f * std::sin(2 * float(M_PI) * 220 * (float(frame % AudioBlock::SampleRate) / AudioBlock::SampleRate));
    }

    int m_frame = 0;
    std::shared_ptr<zqSoundData> m_sound = std::make_shared<zqSoundData>();
};
