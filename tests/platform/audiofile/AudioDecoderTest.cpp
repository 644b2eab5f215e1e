#include "AudioDecoder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace {
/// Half a second of silence, then a tone of 441 Hz at half level on the left, 882 Hz at a quarter on the right.
constexpr int ToneStart = AudioDecoder::SampleRate / 2;
constexpr double FileSeconds = 1.2;

std::string dataFile(const std::string& name)
{
    return std::string(TEST_DATA_DIR) + "/" + name;
}

std::vector<float> readFrames(AudioDecoder& decoder, int frames)
{
    std::vector<float> samples(2 * frames);
    samples.resize(2 * decoder.read(samples.data(), frames));
    return samples;
}

float level(const std::vector<float>& samples, int channel)
{
    double sum = 0;
    for (size_t i = channel; i < samples.size(); i += 2)
        sum += samples[i] * samples[i];
    return float(std::sqrt(2 * sum / std::max<size_t>(1, samples.size() / 2)));
}

struct File
{
    const char* name;
    float left, right;
};

class EveryFile : public testing::TestWithParam<File>
{
protected:
    void SetUp() override { ASSERT_TRUE(decoder.open(dataFile(GetParam().name))); }
    AudioDecoder decoder;
};
} // namespace

TEST_P(EveryFile, playsItsSoundInTimeAndOnTheRightSides)
{
    EXPECT_NEAR(decoder.duration(), FileSeconds, 0.05);
    const std::vector<float> all = readFrames(decoder, 10 * AudioDecoder::SampleRate);
    EXPECT_NEAR(all.size() / 2, FileSeconds * AudioDecoder::SampleRate, 1200);

    const auto loud = std::find_if(all.begin(), all.end(), [](float v) { return std::abs(v) > 0.1f; });
    EXPECT_NEAR((loud - all.begin()) / 2, ToneStart, 600);

    const std::vector<float> tone(all.begin() + 2 * (ToneStart + 4410), all.begin() + 2 * (ToneStart + 22050));
    EXPECT_NEAR(level(tone, 0), GetParam().left, 0.04);
    EXPECT_NEAR(level(tone, 1), GetParam().right, 0.04);
}

TEST_P(EveryFile, soundsTheSameAfterAJumpAsWhenPlayedThrough)
{
    const int target = ToneStart + 7351;
    readFrames(decoder, target);
    const std::vector<float> played = readFrames(decoder, 2000);

    for (const int64_t detour : {int64_t(0), int64_t(target + 9000)}) {
        ASSERT_TRUE(decoder.seek(detour));
        readFrames(decoder, 100);
        ASSERT_TRUE(decoder.seek(target));
        EXPECT_EQ(decoder.position(), target);
        const std::vector<float> jumped = readFrames(decoder, 2000);
        ASSERT_EQ(jumped.size(), played.size());
        for (size_t i = 0; i < played.size(); ++i)
            ASSERT_NEAR(jumped[i], played[i], 0.03) << "sample " << i;
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryFile,
    testing::Values(File{"tone.m4a", 0.5f, 0.25f}, File{"tone.mp3", 0.5f, 0.25f}, File{"tone.mp2", 0.5f, 0.25f},
        File{"mono48000.mp3", 0.5f, 0.5f}),
    [](const auto& info) { return "file" + std::to_string(info.index); });

TEST(AudioDecoder, refusesWhatHoldsNoMusic)
{
    EXPECT_FALSE(AudioDecoder().open(dataFile("missing.mp3")));
    EXPECT_FALSE(AudioDecoder().open(std::string(TEST_DATA_DIR) + "/../AudioDecoderTest.cpp"));
    EXPECT_FALSE(AudioDecoder().open(dataFile("playlist.mp3"))) << "it could lead to itself";
}
