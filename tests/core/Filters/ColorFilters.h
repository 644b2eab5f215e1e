#pragma once

#include "AudioBlock.h"
#include "FilterColorAcid.h"
#include "FilterColorAura.h"
#include "FilterColorBlobs.h"
#include "FilterColorFreq.h"
#include "FilterColorGlass.h"
#include "FilterColorLava.h"
#include "FilterColorPanels.h"
#include "FilterColorRainbeam.h"
#include "FilterColorScroll.h"
#include "FilterColorVolt.h"
#include "zqFilterColorDrop.h"
#include "zqFilterColorFade.h"
#include "zqFilterColorLift.h"
#include "zqMusicManager.h"
#include "zqShimmerFilter.h"
#include "zqSoundData.h"

#include <cmath>
#include <memory>
#include <vector>

/// A filter that hears a music manager of the test's own.
template <typename Filter> class Listening : public Filter
{
public:
    template <typename... Args>
    explicit Listening(const zqMusicManager* music, Args... args)
        : Filter(args...)
        , m_music(music)
    {
    }

protected:
    const zqMusicManager* music() const override { return m_music; }

private:
    const zqMusicManager* m_music;
};

using Filters = std::vector<std::unique_ptr<zqFilter>>;

/// Every colour filter in every variant.
inline Filters allColorFilters(const zqMusicManager* music)
{
    Filters filters;
    const auto add = [&](auto* filter) {
        filters.emplace_back(filter);
    };
    for (const bool b : {false, true}) {
        add(new Listening<FilterColorAura>(music, b));
        add(new Listening<FilterColorAcid>(music, b));
        add(new Listening<FilterColorLava>(music, b));
        add(new Listening<FilterColorGlass>(music, b));
        add(new Listening<FilterColorPanels>(music, b));
        add(new Listening<FilterColorVolt>(music, b));
    }
    for (const int kind : {0, 1, 2}) {
        add(new Listening<FilterColorBlobs>(music, kind));
        add(new Listening<FilterColorFreq>(music, kind));
        add(new Listening<FilterColorScroll>(music, kind));
    }
    add(new Listening<FilterColorRainbeam>(music, 0));
    add(new Listening<zqFilterColorDrop>(music));
    add(new Listening<zqFilterColorFade>(music, true));
    add(new Listening<zqFilterColorLift>(music));
    add(new Listening<zqShimmerFilter>(music));
    return filters;
}

/// Plays a bass drum and a hat at a steady tempo, block by block.
class Drummer
{
public:
    zqMusicManager music;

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
            + 0.2f * hiss * std::exp(-60 * sinceHat);
    }

    int m_frame = 0;
    std::shared_ptr<zqSoundData> m_sound = std::make_shared<zqSoundData>();
};
