#include "zqSoundAnalyzer.h"

#include "zqSoundInterface.h"

#include <QCoreApplication>
#include <QThread>
#include <gtest/gtest.h>

#include <cmath>
#include <cstring>
#include <limits>

namespace {
constexpr int Hop = AudioBlock::HopFrames;

QAudioFormat format(QAudioFormat::SampleType type, int bits, int channels = 2,
    QAudioFormat::Endian order = QAudioFormat::LittleEndian, int rate = 44100)
{
    QAudioFormat f = zqSoundInterface::getDefaultAudioFormat();
    f.setSampleType(type);
    f.setSampleSize(bits);
    f.setChannelCount(channels);
    f.setByteOrder(order);
    f.setSampleRate(rate);
    return f;
}

std::vector<float> convert(const std::vector<unsigned char>& bytes, const QAudioFormat& f)
{
    std::vector<float> out(2 * bytes.size() / f.bytesPerFrame());
    zqSoundAnalyzer::convertRawToStereoFloatFrame(
        reinterpret_cast<const char*>(bytes.data()), out.size() / 2, f, out.data());
    return out;
}

/// A source that plays whatever the test hands it.
class FakeSource : public zqSoundInterface
{
public:
    QAudioFormat getAudioFormat() const override { return format; }
    QAudioFormat format = getDefaultAudioFormat();
};

/// An analyser that keeps the blocks it sends.
class Analyzer : public testing::Test
{
protected:
    void SetUp() override
    {
        QObject::connect(&analyzer, &zqSoundAnalyzer::audioBlockUpdated,
            [this](const AudioBlock& b) { blocks.push_back(b.samples); });
    }

    /// Stereo frames that count up from the last call, right beside left.
    void feedRamp(int frames, int rate = 44100)
    {
        std::vector<float> samples;
        for (int i = 0; i < frames; ++i, ++m_fed)
            samples.insert(samples.end(), {m_fed / 1e6f, -m_fed / 1e6f});
        analyzer.processAudioBuffer(samples.data(), frames, rate);
    }

    zqSoundAnalyzer analyzer;
    std::vector<std::array<float, 2 * AudioBlock::Frames>> blocks;

private:
    int m_fed = 0;
};
} // namespace

TEST(zqSoundAnalyzer, readsEverySampleFormat)
{
    const auto Signed = QAudioFormat::SignedInt;
    const auto Big = QAudioFormat::BigEndian;
    const struct
    {
        const char* what;
        QAudioFormat format;
        std::vector<unsigned char> frame;
        float left, right;
    } cases[] = {
        {"8 bit", format(Signed, 8), {0x40, 0x80}, 0.5f, -1},
        {"8 bit unsigned: silence is 128", format(QAudioFormat::UnSignedInt, 8), {128, 0}, 0, -1},
        {"16 bit", format(Signed, 16), {0x00, 0x40, 0x00, 0xC0}, 0.5f, -0.5f},
        {"16 bit big-endian", format(Signed, 16, 2, Big), {0x40, 0x00, 0xC0, 0x00}, 0.5f, -0.5f},
        {"24 bit", format(Signed, 24), {0, 0, 0x40, 0, 0, 0xC0}, 0.5f, -0.5f},
        {"24 bit big-endian", format(Signed, 24, 2, Big), {0x40, 0, 0, 0xC0, 0, 0}, 0.5f, -0.5f},
        {"32 bit", format(Signed, 32), {0, 0, 0, 0x40, 0, 0, 0, 0xC0}, 0.5f, -0.5f},
        {"mono on both sides", format(Signed, 16, 1), {0x00, 0x40}, 0.5f, 0.5f},
        {"the first two of three channels", format(Signed, 8, 3), {0x40, 0x20, 0x7F}, 0.5f, 0.25f},
        {"unknown: silence", format(QAudioFormat::UnSignedInt, 16), {0, 0x40, 0, 0x40}, 0, 0},
    };
    for (const auto& c : cases) {
        // Two frames, so that a wrong step shows.
        std::vector<unsigned char> bytes = c.frame;
        bytes.insert(bytes.end(), c.frame.begin(), c.frame.end());
        EXPECT_EQ(convert(bytes, c.format), (std::vector<float>{c.left, c.right, c.left, c.right})) << c.what;
    }
}

TEST(zqSoundAnalyzer, keepsFloatsWithinOneAndFreeOfNonNumbers)
{
    const float samples[] = {0.75f, -3, std::nanf(""), std::numeric_limits<float>::infinity()};
    std::vector<unsigned char> bytes(sizeof samples);
    std::memcpy(bytes.data(), samples, sizeof samples);

    const QAudioFormat floats = format(QAudioFormat::Float, 32);
    EXPECT_EQ(convert(bytes, floats), (std::vector<float>{0.75f, -1, 0, 0}));
    zqSoundAnalyzer::s_volumeCoeff = 2;
    EXPECT_EQ(convert(bytes, floats), (std::vector<float>{1, -1, 0, 0}));
    zqSoundAnalyzer::s_volumeCoeff = 1;
}

TEST_F(Analyzer, cutsOverlappingBlocksWithoutAGap)
{
    for (int i = 0; i < 10; ++i) {
        feedRamp(500);
        QCoreApplication::processEvents();
    }
    ASSERT_EQ(blocks.size(), size_t(5000 / Hop));
    int frame = -Hop; // the first half of the first block is silence
    for (const auto& block : blocks) {
        for (int i = 0; i < AudioBlock::Frames; ++i) {
            const float expected = std::max(0, frame + i) / 1e6f;
            ASSERT_EQ(block[2 * i], expected);
            ASSERT_EQ(block[2 * i + 1], -expected);
        }
        frame += Hop;
    }
}

TEST_F(Analyzer, makesSixtyBlocksOfASecondAtAnyRate)
{
    for (const int rate : {8000, 44100, 48000, 96000}) {
        blocks.clear();
        for (int i = 0; i < 50; ++i) {
            feedRamp(rate / 50, rate);
            QCoreApplication::processEvents();
        }
        EXPECT_NEAR(blocks.size(), 60, 1) << rate;
    }
}

TEST_F(Analyzer, worksABacklogOffInParts)
{
    feedRamp(10 * Hop);
    QCoreApplication::sendPostedEvents(&analyzer);
    EXPECT_LE(blocks.size(), 8u);
    for (int i = 0; i < 3; ++i)
        QCoreApplication::processEvents();
    EXPECT_EQ(blocks.size(), 10u);
}

TEST_F(Analyzer, asksTheSourceForItsFormat)
{
    FakeSource source;
    source.format = format(QAudioFormat::SignedInt, 16, 1);
    analyzer.listenTo(&source);
    const std::vector<qint16> sound(Hop, 0x4000);
    emit source.soundUpdated(reinterpret_cast<const char*>(sound.data()), Hop * 2);
    emit source.soundUpdated(nullptr, 0);
    QCoreApplication::processEvents();
    ASSERT_EQ(blocks.size(), 1u);
    EXPECT_EQ(blocks[0].front(), 0);
    EXPECT_EQ(blocks[0].back(), 0.5f);
}

TEST_F(Analyzer, doesNotPileUpBlocksForAThreadThatLags)
{
    QThread thread;
    QObject receiver;
    receiver.moveToThread(&thread);
    int received = 0;
    QObject::connect(&analyzer, &zqSoundAnalyzer::audioBlockUpdated, &receiver, [&] { ++received; });

    const auto playHops = [this](int hops) {
        for (int i = 0; i < hops; ++i) {
            feedRamp(Hop);
            QCoreApplication::processEvents();
        }
    };
    const auto deliver = [&] {
        thread.start();
        QMetaObject::invokeMethod(
            &receiver, [] {}, Qt::BlockingQueuedConnection);
    };
    playHops(100);
    deliver();
    EXPECT_GT(received, 0);
    EXPECT_LT(received, 20);

    received = 0;
    playHops(1);
    deliver();
    EXPECT_EQ(received, 1);
    thread.quit();
    thread.wait();
}
