#include "AudioBlock.h"
#include "zqPitchTrack.h"
#include "zqSoundData.h"

#include <cmath>
#include <gtest/gtest.h>

static constexpr float BlockSeconds = 1.0f / AudioBlock::BlocksPerSecond;

static std::vector<double> sine(double hz, int length = 4096)
{
    std::vector<double> wave(length);
    for (int i = 0; i < length; ++i)
        wave[i] = std::sin(2 * M_PI * hz * i / AudioBlock::SampleRate);
    return wave;
}

TEST(WaveletPitch, MeasuresTones)
{
    for (double hz : {82.4, 220.0, 441.0, 1318.5}) {
        dywapitch_state state;
        EXPECT_NEAR(dywapitch_computepitch(&state, sine(hz).data(), 0, 5000), hz, hz * 0.02);
    }
}

TEST(WaveletPitch, FindsNoneInSilenceOrInASinglePeak)
{
    dywapitch_state state;
    std::vector<double> wave(4096, 0.3);
    EXPECT_EQ(dywapitch_computepitch(&state, wave.data(), 0, 4096), 0);
    for (int i = 0; i < 200; ++i)
        wave[2000 + i] += std::sin(M_PI * i / 200);
    EXPECT_EQ(dywapitch_computepitch(&state, wave.data(), 0, 4096), 0);
    for (int count : {-1, 0, 1})
        EXPECT_EQ(dywapitch_computepitch(&state, wave.data(), 0, count), 0);
}

TEST(WaveletPitch, BelievesWhatFitsTheLastPitches)
{
    const struct
    {
        const char* what;
        std::vector<double> heard;
        double believed;
    } cases[] = {
        {"an octave too high", {220, 220, 220, 440}, 220},
        {"an octave too low", {220, 220, 220, 110}, 220},
        {"a jump after two windows costs trust", {220, 220, 440}, 220},
        {"a second jump is a new pitch", {220, 440, 440}, 440},
        {"a short gap is bridged", {220, 220, 0}, 220},
        {"a longer one is not", {220, 220, 0, 0}, 0},
    };
    for (const auto& [what, heard, believed] : cases) {
        dywapitch_state state;
        double last = -1;
        for (double pitch : heard)
            last = dywapitch_dynamicprocess(&state, pitch);
        EXPECT_EQ(last, believed) << what;
    }
}

/// Feeds a tone, or silence, block by block.
struct Tuner : testing::Test
{
    void play(float hz, float seconds)
    {
        for (int blocks = int(seconds / BlockSeconds); blocks > 0; --blocks) {
            AudioBlock block;
            for (int i = 0; i < AudioBlock::Frames; ++i)
                block.samples[2 * i] = block.samples[2 * i + 1]
                    = hz > 0 ? 0.3f * float(std::sin(2 * M_PI * hz * (m_samples + i) / AudioBlock::SampleRate)) : 0;
            m_samples += AudioBlock::HopFrames;
            sound.Update(block);
            tuner.update(&sound, BlockSeconds);
        }
    }

    zqSoundData sound;
    zqPitchTrack tuner;

private:
    long m_samples = 0;
};

TEST_F(Tuner, NamesTheNoteAndItsOffset)
{
    const struct
    {
        float hz;
        int note;
        float offset;
    } cases[] = {{440, 0, 0}, {466.16f, 1, 0}, {220, 0, 0}, {880, 0, 0}, {450, 0, 0.39f}, {457, 1, -0.34f}};
    for (const auto& [hz, note, offset] : cases) {
        play(hz, 2);
        EXPECT_EQ(tuner.note, note) << hz;
        EXPECT_NEAR(tuner.offset, offset, 0.08f) << hz;
        EXPECT_NEAR(tuner.needle, offset, 0.1f) << hz;
        EXPECT_EQ(tuner.presence, 1) << hz;
    }
}

TEST_F(Tuner, LetsTheNeedleSinkWhenTheToneEnds)
{
    play(466.16f, 2);
    play(0, 0.5f + 2 * BlockSeconds);
    EXPECT_EQ(tuner.note, 1);
    EXPECT_GT(tuner.needle, -0.5f);
    play(0, 1);
    EXPECT_EQ(tuner.note, 1);
    EXPECT_EQ(tuner.offset, 0);
    EXPECT_EQ(tuner.presence, 0);
    EXPECT_EQ(tuner.needle, -0.5f);
}
