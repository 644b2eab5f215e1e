#include "zqAudioDecoder.h"

#include "AudioBlock.h"

#include <QDir>
#include <QSignalSpy>
#include <gtest/gtest.h>

#include <cmath>

namespace {
/// 1.2 s long, silent for the first half second.
const QString Tone = QDir::cleanPath(TEST_DATA_DIR "/../../../platform/audiofile/data/tone.mp3");

class AudioDecoderTest : public testing::Test
{
protected:
    void SetUp() override
    {
        QObject::connect(&decoder, &zqAudioDecoder::bufferUpdated, [this](const float* buffer, int count, int) {
            frames += count;
            for (int i = 0; i < 2 * count; ++i)
                peak = std::max(peak, std::abs(buffer[i]));
        });
    }
    void play(int fromMs, int toMs)
    {
        frames = 0;
        peak = 0;
        for (int time = fromMs; time <= toMs; time += 16)
            decoder.decodeUntil(time);
    }

    zqAudioDecoder decoder;
    int frames = 0; ///< delivered by the last `play`
    float peak = 0;
};
} // namespace

TEST_F(AudioDecoderTest, deliversAsMuchMusicAsTimePasses)
{
    decoder.start(Tone);
    play(0, 400);
    EXPECT_NEAR(frames, 0.4 * AudioBlock::SampleRate, AudioBlock::HopFrames);
    EXPECT_LT(peak, 0.01f);
    play(416, 800);
    EXPECT_NEAR(frames, 0.4 * AudioBlock::SampleRate, AudioBlock::HopFrames);
    EXPECT_GT(peak, 0.4f);
}

TEST_F(AudioDecoderTest, followsThePlayersJumps)
{
    decoder.start(Tone);
    play(0, 100);
    play(700, 800);
    EXPECT_GT(peak, 0.4f);
    EXPECT_NEAR(frames, 0.1 * AudioBlock::SampleRate, 2 * AudioBlock::HopFrames);
    play(100, 200);
    EXPECT_LT(peak, 0.01f);
    EXPECT_GT(frames, 0);
}

TEST_F(AudioDecoderTest, fallsSilentAtTheEndAndPlaysAgainAfterAJump)
{
    decoder.start(Tone, 1100);
    play(1100, 1500);
    EXPECT_GT(frames, 0);
    play(1500, 1600);
    EXPECT_EQ(frames, 0);
    EXPECT_TRUE(decoder.isActive());
    decoder.setElapsedTime(-5);
    play(0, 50);
    EXPECT_GT(frames, 0);
}

TEST_F(AudioDecoderTest, tellsWhetherItDecodes)
{
    QSignalSpy changes(&decoder, &zqAudioDecoder::isActiveChanged);
    decoder.start("");
    EXPECT_FALSE(decoder.isActive());
    decoder.start(Tone);
    decoder.start(Tone, 500);
    EXPECT_TRUE(decoder.isActive());
    decoder.pause();
    EXPECT_FALSE(decoder.isActive());
    decoder.start(Tone, 500);
    EXPECT_EQ(changes.size(), 3);

    // An unreadable file must not pass for music, not even at the second try.
    for (int i = 0; i < 2; ++i) {
        decoder.start("/no/such/file.mp3");
        EXPECT_FALSE(decoder.isActive());
    }
    EXPECT_EQ(changes.size(), 4);
    play(0, 100);
    EXPECT_EQ(frames, 0);
}
