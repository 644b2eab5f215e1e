#include "AudioBlock.h"
#include "zqAudioBasic.h"
#include "zqSilence.h"
#include "zqSoundData.h"
#include "zqVantrelSpectrum.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace {
/// Feeds volumes in dB that waver by so many, and writes down when silence begins and ends.
struct Room
{
    void play(float seconds, float volume, float waver)
    {
        for (int i = 0; i < int(seconds * 60); ++i, ++block) {
            const bool wasSilent = silence.isSilent();
            silence.process(std::pow(10.0f, (volume + waver * std::sin(float(i))) / 20));
            if (silence.isSilent() != wasSilent)
                changes.push_back(float(block) / 60);
        }
    }

    zqSilence silence;
    int block = 0;
    std::vector<float> changes; ///< seconds
};
} // namespace

TEST(Silence, IsNoiseOfAnOpenInput)
{
    Room room;
    room.play(60, -60, 0.5f);
    EXPECT_TRUE(room.changes.empty());

    room.play(60, -12, 6);
    room.play(60, -45, 0.5f);
    ASSERT_EQ(room.changes.size(), 2u) << "music begins and ends";
    EXPECT_NEAR(room.changes[0], 60, 0.02f);
    EXPECT_NEAR(room.changes[1], 126, 0.1f);

    room.play(1, -12, 6);
    EXPECT_FALSE(room.silence.isSilent());
}

TEST(Silence, IsHumBeforeAnyMusic)
{
    Room room;
    room.play(60, -40, 0.5f);
    EXPECT_TRUE(room.changes.empty());

    Room quietSong;
    quietSong.play(60, -45, 6);
    ASSERT_EQ(quietSong.changes.size(), 1u);
    EXPECT_LT(quietSong.changes[0], 1);
}

TEST(Silence, IsNoQuietMusicAndNoShortBreak)
{
    Room room;
    room.play(10, -12, 6);
    room.play(30, -45, 6);
    room.play(0.9f, -90, 0);
    room.play(10, -12, 0);
    EXPECT_EQ(room.changes.size(), 1u);
    room.play(1.1f, -90, 0);
    EXPECT_TRUE(room.silence.isSilent());
}

TEST(VantrelSpectrum, NamesTheDominantBin)
{
    AudioBlock block;
    for (int i = 0; i < AudioBlock::Frames; ++i)
        for (const float hz : {600.0f, 3000.0f})
            for (int channel : {0, 1})
                block.samples[2 * i + channel]
                    += 0.3f * std::sin(float(2 * M_PI) * hz * float(i) / AudioBlock::SampleRate);
    zqSoundData data;
    data.Update(block);
    zqVantrelSpectrum spectrum;
    spectrum.process(&data);
    EXPECT_EQ(spectrum.getMaxBinForHzInterval(0, 30000), 100) << "higher bins weigh more";

    // The bin of a lower note is known once that note was the loudest for a while.
    spectrum.fft[100] = 0;
    spectrum.doSprectrumStats();
    struct Case
    {
        float from, to;
        int bin;
    };
    for (const Case& c : {Case{0, 30, 0}, {300, 900, 20}, {2000, 30000, 100}, {0, 30000, 20}, {22050, 99999, 734},
             {900, 300, 30}, {-50, -20, 0}})
        EXPECT_EQ(spectrum.getMaxBinForHzInterval(c.from, c.to), c.bin) << c.from << " to " << c.to;
}

TEST(AudioBasic, MeasuresAgainstTheLoudestBlockOfTheLastSecond)
{
    const auto processBlock = [](zqAudioBasic& basic, float left, float right) {
        AudioBlock block;
        for (int i = 0; i < AudioBlock::Frames; ++i) {
            block.samples[2 * i] = left * (i % 2 ? 1 : -1);
            block.samples[2 * i + 1] = right * (i % 2 ? 1 : -1);
        }
        zqSoundData data; // a new one each time: its automatic gain starts anew
        data.Update(block);
        basic.process(&data);
        return data.GetWaveformL();
    };

    zqAudioBasic basic;
    processBlock(basic, 0, 0);
    EXPECT_EQ(basic.mono, 0);
    const float loud = processBlock(basic, 0.5f, 0);
    ASSERT_GT(loud, 0.1f);
    EXPECT_EQ(basic.levelL, 1);
    EXPECT_EQ(basic.levelR, 0);
    EXPECT_EQ(basic.mono, 0.5f);
    EXPECT_GT(basic.bands16[15], 0);

    const float quiet = processBlock(basic, 0.01f, 0);
    ASSERT_LT(quiet, loud);
    EXPECT_FLOAT_EQ(basic.levelL, quiet / loud);
    EXPECT_FLOAT_EQ(basic.mono, quiet / loud / 2);
    for (int i = 0; i < 60; ++i)
        processBlock(basic, 0.01f, 0);
    EXPECT_FLOAT_EQ(basic.levelL, quiet / std::max(quiet, 0.1f));
}
