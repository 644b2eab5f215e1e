#include "zqSoundData.h"
#include "AudioBlock.h"
#include "zqMathSpectrum.h"

#include <gtest/gtest.h>

#include <cmath>

static AudioBlock sine(float hz, float amplitude)
{
    AudioBlock block;
    for (int i = 0; i < AudioBlock::Frames; ++i)
        block.samples[2 * i] = block.samples[2 * i + 1]
            = amplitude * std::sin(2 * float(M_PI) * hz * i / AudioBlock::SampleRate);
    return block;
}

TEST(SoundData, SilenceReadsZeroEverywhere)
{
    zqSoundData data;
    data.Update(AudioBlock::EMPTY_AUDIO_BLOCK);
    EXPECT_EQ(data.GetSoundLevel(), 0);
    EXPECT_EQ(data.GetWaveformL(), 0);
    EXPECT_EQ(data.GetBass() + data.GetMids() + data.GetHigh(), 0);
    std::vector<float> bands;
    zqMathSpectrum::getNormalizedSpectrumValueFromInterval(&data, {2, 5}, 20, bands);
    EXPECT_EQ(bands, std::vector<float>({0, 0}));

    std::vector<float> spectrum(735, 0.25f);
    data.GetFullFFT(spectrum, true, true);
    EXPECT_EQ(spectrum, std::vector<float>(735, 0.25f)) << "a silent block keeps the last spectrum";
}

TEST(SoundData, ATonePeaksInItsBinOfThirtyHertz)
{
    zqSoundData data;
    data.Update(sine(1470, 0.2f));
    const float gain = data.volumePowerPost() / data.volumePowerPre();
    EXPECT_NEAR(data.binValue(49) / gain, 0.1f, 1e-3);
    EXPECT_NEAR(data.binValue(50), 0, 1e-3);
    EXPECT_NEAR(data.GetWaveformL(7), data.GetWaveformBufferL()[7] * gain / 8, 1e-5);

    std::vector<float> spectrum(735);
    data.GetFullFFT(spectrum, false, false);
    EXPECT_EQ(std::max_element(spectrum.begin(), spectrum.end()) - spectrum.begin(), 49);
}

TEST(SoundData, FrequencyRangesKeepWithinTheSpectrum)
{
    struct
    {
        float toneHz, from, to;
        bool heard;
    } cases[] = {
        {30, 0, 30, true}, // the lowest bin is never left out
        {60, 0, 30, false},
        {21990, 22000, 23000, true},
        {22020, 22000, 23000, true},
        {22020, 22050, 23000, false},
        {1500, 1000, 2000, true},
        {1500, 2000, 3000, false},
        {1500, NAN, INFINITY, true},
    };
    for (const auto& c : cases) {
        zqSoundData data;
        data.Update(sine(c.toneHz, 1));
        EXPECT_EQ(data.GetFFTInFreqRange(c.from, c.to, false, false, true) > 0.01f, c.heard)
            << c.toneHz << " Hz in " << c.from << " to " << c.to;
    }
}

TEST(SoundData, BandsTellLowTonesFromHighOnes)
{
    const auto bands = [](float hz) {
        zqSoundData data;
        data.Update(sine(hz, 0.5f));
        const float levels[] = {data.GetBass(), data.GetMids(), data.GetHigh()};
        return std::max_element(levels, levels + 3) - levels;
    };
    EXPECT_EQ(bands(990), 0);
    EXPECT_EQ(bands(9990), 1);
    EXPECT_EQ(bands(18000), 2);
}

TEST(SoundData, GainLiftsQuietMusicWithinAMinuteAndSparesLoudMusic)
{
    const AudioBlock quiet = sine(600, 0.05f);
    zqSoundData data;
    data.Update(quiet);
    const float first = data.volumePowerPost();
    for (int i = 0; i < 60 * 60; ++i)
        data.Update(quiet);
    EXPECT_GT(data.volumePowerPost(), 2 * first);

    data.Update(sine(600, 1));
    EXPECT_LE(data.volumePowerPost(), 1) << "a sudden loud block never exceeds full scale";
}

TEST(Fft, RefusesBuffersOfAnotherSize)
{
    ZQFFT fft(64);
    zqBuffer<float> out(64, 7);
    EXPECT_FALSE(fft.GetScalar(zqAudioBuffer<float>(32), out));
    EXPECT_EQ(out.front(), 7);
    EXPECT_TRUE(fft.GetScalar(zqAudioBuffer<float>(64), out));
}
