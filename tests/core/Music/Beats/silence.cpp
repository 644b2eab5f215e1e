#include "AnalysedMusic.h"
#include "zqAudioBasic.h"
#include "zqSilentThree.h"
#include "zqSoundGate.h"
#include "zqVantrelGate.h"
#include "zqVantrelSpectrum.h"

#include <gtest/gtest.h>

/// How many blocks pass until the detector is (or isn't) silent; -1 when that takes more than 10 s.
template <typename Detector> static int blocksUntil(bool silent, Detector& detector, AnalysedMusic& music)
{
    for (int i = 0; i < 600; ++i) {
        if (detector.isSilent() == silent)
            return i;
        detector.process(music.next());
    }
    return -1;
}

template <typename T> class SilenceDetector : public testing::Test
{
};
using SilenceDetectors = testing::Types<zqSoundGate, zqSilentThree>;
TYPED_TEST_SUITE(SilenceDetector, SilenceDetectors);

TYPED_TEST(SilenceDetector, HearsMusicStartAndStop)
{
    TypeParam detector;
    AnalysedMusic music;
    music.volume = 0;
    EXPECT_EQ(blocksUntil(false, detector, music), -1) << "an input that never made a sound is silent";

    music.volume = 0.8f;
    const int start = blocksUntil(false, detector, music);
    EXPECT_GE(start, 1);
    EXPECT_LE(start, 40);
    for (int i = 0; i < 600; ++i) {
        detector.process(music.next());
        ASSERT_FALSE(detector.isSilent()) << "between the beats";
    }

    music.volume = 0;
    const int stop = blocksUntil(true, detector, music);
    EXPECT_GE(stop, 2);
    EXPECT_LE(stop, 110);
}

TEST(SoundGate, ReadsTheSensitivityTable)
{
    struct Case
    {
        float position;
        int index;
        float threshold;
    };
    for (const Case& c :
        {Case{-1, 0, 0}, {0, 10, 10}, {0.6f, 16, 100}, {1, 20, 10000000}, {1.2f, 22, 1}, {-2, -10, 1}}) {
        zqSoundGate gate;
        gate.sliderValue = c.position;
        EXPECT_EQ(gate.computeSliderValue(), c.index);
        EXPECT_EQ(gate.threshold(), c.threshold);
    }
}

TEST(VantrelGate, DeclaresSilenceLateAndEndsItAtOnce)
{
    zqVantrelGate gate;
    for (int i = 0; i < 41; ++i) {
        gate.basicMono(1);
        EXPECT_TRUE(gate.isSilent()) << "before the window is full";
    }
    gate.basicMono(1);
    EXPECT_FALSE(gate.isSilent());
    EXPECT_EQ(gate.average(), 1);

    // Loud blocks have to leave the window before the first quiet one counts.
    int blocks = 0;
    for (; !gate.isSilent() && blocks < 200; ++blocks)
        gate.basicMono(0.1f);
    EXPECT_EQ(blocks, 39 + 60);

    gate.basicMono(1);
    EXPECT_FALSE(gate.isSilent());
}

TEST(VantrelSpectrum, NamesTheDominantBin)
{
    AudioBlock block;
    for (int i = 0; i < AudioBlock::Frames; ++i)
        for (const float hz : {600.0f, 3000.0f})
            for (int channel : {0, 1})
                block.samples[2 * i + channel] += 0.3f * std::sin(2 * M_PI * hz * i / AudioBlock::SampleRate);
    zqSoundData data;
    data.Update(block);
    zqVantrelSpectrum spectrum;
    spectrum.process(&data);
    EXPECT_EQ(spectrum.dominantBin, 100) << "higher bins weigh more";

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
    for (int i = 0; i < 60; ++i)
        processBlock(basic, 0.01f, 0);
    EXPECT_FLOAT_EQ(basic.levelL, quiet / std::max(quiet, 0.1f));
}
