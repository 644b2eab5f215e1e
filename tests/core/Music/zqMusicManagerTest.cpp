#include "zqMusicManager.h"
#include "MusicFeature1.h"
#include "SyntheticMusic.h"
#include "zqBeatDetector.h"
#include "zqHybridAnima.h"
#include "zqHybridColorPalette.h"
#include "zqHybridFlash.h"
#include "zqManualBpm.h"
#include "zqManualBpmBeat.h"
#include "zqMusicReactor.h"
#include "zqSoundData.h"
#include "zqTempoAC.h"

#include <QObject>
#include <QThread>

#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>
#include <vector>

namespace {
/// Plays music to a music manager and writes down when its kicks and the manager's beats fall.
struct Listener
{
    void play(float seconds)
    {
        for (int i = 0; i < int(seconds * 60); ++i, ++block) {
            data->Update(music.next());
            if (music.beatStarted())
                kicks.push_back(block);
            manager.updateWith(data, 1.0f / 60);
        }
    }

    Listener()
    {
        QObject::connect(manager.beatDetector(), &zqBeatDetector::beatDetected, [this] { beats.push_back(block); });
    }

    /// How many kicks have a beat within 70 ms.
    int kicksWithBeat() const
    {
        return int(std::count_if(kicks.begin(), kicks.end(), [&](int kick) {
            return std::any_of(beats.begin(), beats.end(), [=](int beat) { return std::abs(beat - kick) <= 4; });
        }));
    }

    zqMusicManager manager;
    SyntheticMusic music;
    std::shared_ptr<zqSoundData> data = std::make_shared<zqSoundData>();
    int block = 0;
    std::vector<int> kicks;
    std::vector<int> beats;
};
} // namespace

TEST(MusicManager, HearsTheTempoAndBeatsOnTheKick)
{
    for (const float bpm : {90, 104, 128, 140}) {
        Listener listener;
        listener.music.bpm = bpm;
        listener.play(12);
        listener.kicks.clear();
        listener.beats.clear();
        listener.play(12);
        EXPECT_NEAR(listener.manager.bestBpm(), bpm, 0.015f * bpm);
        EXPECT_NEAR(listener.manager.m_tempoAc117->bpm, bpm, 0.05f * bpm);
        EXPECT_NEAR(int(listener.beats.size()), int(listener.kicks.size()), 2) << bpm;
        EXPECT_GE(listener.kicksWithBeat(), 0.9f * float(listener.kicks.size())) << bpm;
    }
}

/// Where a clock changes from half to double time, it must not tell of beats that it jumps over.
TEST(MusicManager, FastClocksPulseOnceATurn)
{
    for (const float bpm : {83, 104, 128, 143}) {
        Listener listener;
        listener.music.bpm = bpm;
        listener.play(12);
        for (const zqTempoAC* clock : {listener.manager.m_tempoAc117, listener.manager.m_tempoAc175}) {
            float turns = 0;
            int pulses = 0;
            for (int i = 0; i < 20 * AudioBlock::BlocksPerSecond; ++i) {
                listener.play(1.0f / AudioBlock::BlocksPerSecond);
                turns += clock->phaseStep;
                pulses += clock->beatPulse == 1;
            }
            EXPECT_NEAR(float(pulses), turns, 2) << bpm;
        }
    }
}

TEST(MusicManager, BeatsOnTheKickUnderLoudHats)
{
    for (const float bpm : {90, 128}) {
        Listener listener;
        listener.music.bpm = bpm;
        listener.music.hats = 1.2f;
        listener.play(30);
        EXPECT_GE(listener.kicksWithBeat(), 0.8f * float(listener.kicks.size())) << bpm;
    }
}

TEST(MusicManager, FindsTheBeatOfTheNextSong)
{
    for (const auto& [before, after] : {std::pair{120, 90}, {90, 120}}) {
        Listener listener;
        listener.music.bpm = before;
        listener.play(20);
        const float volume = std::exchange(listener.music.volume, 0.0f);
        listener.play(1.5f);
        listener.music.volume = volume;
        listener.music.bpm = after;
        listener.play(3);
        listener.kicks.clear();
        listener.play(4);
        EXPECT_GE(listener.kicksWithBeat(), int(listener.kicks.size()) - 1) << after;
    }
}

TEST(MusicManager, CountsEachPeakOnceBeforeATempoIsKnown)
{
    Listener listener;
    int beats = 0;
    bool wasBeat = false;
    for (int i = 0; i < 120; ++i) {
        listener.play(1.0f / 60);
        const bool isBeat = listener.manager.isBeat();
        EXPECT_FALSE(isBeat && wasBeat) << i;
        beats += isBeat;
        wasBeat = isBeat;
    }
    EXPECT_GT(beats, 0);
}

TEST(MusicManager, BeatsOnThroughAShortBreak)
{
    Listener listener;
    listener.play(12);
    listener.kicks.clear();
    listener.beats.clear();
    const float volume = std::exchange(listener.music.volume, 0.0f);
    listener.play(0.9f);
    listener.music.volume = volume;
    listener.play(2.1f);
    EXPECT_EQ(listener.kicksWithBeat(), 6);
    EXPECT_EQ(listener.beats.size(), 6u);
}

TEST(MusicManager, FollowsANewTempoWithinSeconds)
{
    for (const auto& [before, after] : {std::pair{128, 100}, {100, 133}}) {
        Listener listener;
        listener.music.bpm = before;
        listener.play(20);
        listener.music.bpm = after;
        listener.play(6);
        EXPECT_NEAR(listener.manager.bestBpm(), after, 0.04f * after);
        listener.play(20);
        EXPECT_NEAR(listener.manager.bestBpm(), after, 0.015f * after);
    }
}

TEST(MusicManager, KeepsItsTempoThroughAPause)
{
    for (const float bpm : {104, 138}) {
        Listener listener;
        listener.music.bpm = bpm;
        listener.play(20);
        listener.music.volume = 0;
        listener.play(20);
        EXPECT_NEAR(listener.manager.bestBpm(), bpm, 0.03f * bpm);
    }
}

TEST(MusicManager, TellsSilenceFromMusic)
{
    Listener listener;
    const zqMusicManager& manager = listener.manager;
    listener.play(5);
    EXPECT_FALSE(manager.isSilent());
    EXPECT_GT(manager.soundLevel(), 20);

    const float volume = std::exchange(listener.music.volume, 0.0f);
    listener.play(4);
    EXPECT_TRUE(manager.isSilent());
    EXPECT_EQ(manager.soundLevel(), 0);
    EXPECT_EQ(manager.m_hybridAnima->level, 0);
    EXPECT_EQ(manager.m_tempoAc40->confidence, 0);

    listener.music.volume = volume;
    listener.play(2);
    EXPECT_FALSE(manager.isSilent());
}

TEST(MusicManager, TakesNoKnockForTheFirstMusic)
{
    Listener listener;
    listener.play(1);
    const float volume = std::exchange(listener.music.volume, 0.0f);
    listener.play(4);
    EXPECT_FALSE(listener.manager.hasHeardMusic());
    listener.music.volume = volume;
    listener.play(4);
    EXPECT_TRUE(listener.manager.hasHeardMusic());
}

TEST(MusicManager, TakesNoHumForTheFirstMusic)
{
    Listener listener;
    listener.music.volume = 0;
    listener.play(1);
    std::minstd_rand random;
    std::uniform_real_distribution<float> noise(-0.2f, 0.2f);
    float rumble = 0;
    AudioBlock hum;
    for (int block = 0; block < 10 * AudioBlock::BlocksPerSecond; ++block) {
        for (int i = 0; i < 2 * AudioBlock::Frames; ++i) {
            const float seconds = float(block) / 60 + float(i / 2) / AudioBlock::SampleRate;
            if (i % 2 == 0)
                rumble += 0.05f * (noise(random) - rumble);
            hum.samples[i] = 0.05f * std::sin(2 * float(M_PI) * 50 * seconds) + rumble;
        }
        listener.data->Update(hum);
        listener.manager.updateWith(listener.data, AudioBlock::Seconds);
    }
    EXPECT_FALSE(listener.manager.hasHeardMusic());
}

/// An overdriven microphone in a loud hall makes it as even as noise.
TEST(MusicManager, TakesClippedMusicForMusic)
{
    Listener listener;
    for (int i = 0; i < 10 * AudioBlock::BlocksPerSecond; ++i) {
        AudioBlock loud = listener.music.next();
        for (float& sample : loud.samples)
            sample = std::clamp(30 * sample, -1.0f, 1.0f);
        listener.data->Update(loud);
        listener.manager.updateWith(listener.data, AudioBlock::Seconds);
    }
    EXPECT_TRUE(listener.manager.hasHeardMusic());
}

TEST(MusicManager, EveryValueStaysInItsRangeWhateverComes)
{
    Listener listener;
    for (const float volume : {0.0f, 1.0f, 0.0f, 0.001f, 50.0f}) {
        listener.music.volume = volume;
        for (int i = 0; i < 300; ++i) {
            listener.play(1.0f / 60);
            const zqMusicManager& manager = listener.manager;
            for (const float value : {manager.m_hybridPulse, manager.m_hybridSpectral, manager.m_hybridWarm,
                     manager.m_hybridFresh, manager.m_hybridAnima->level, manager.bass(), manager.mids() / 2,
                     manager.high() / 3, manager.m_musicReactor1->output, manager.m_tempoAc20->beatPulse})
                ASSERT_TRUE(value >= 0 && value <= 1) << value << " at volume " << volume;
        }
    }
}

TEST(MusicManager, ManualTempoWinsAndIsNotModified)
{
    zqMusicManager manager;
    EXPECT_EQ(manager.soundLevel(), 0);
    const float heard = manager.bestBpm();
    EXPECT_GT(heard, 0);
    manager.setBpmModifier(0.5f);
    EXPECT_EQ(manager.bestBpm(), heard / 2);

    manager.manualBpm()->setBpm(97);
    manager.manualBpm()->setEnabled(true);
    EXPECT_EQ(manager.bestBpm(), 97);
    EXPECT_EQ(manager.slowBpm(), 97);
}

TEST(MusicManager, BeatsWithTheTempoInForce)
{
    Listener listener;
    size_t beats = 0;
    QObject::connect(&listener.manager, &zqMusicManager::beatDetected, [&beats] { ++beats; });
    listener.play(5);
    EXPECT_GT(beats, 0);
    EXPECT_EQ(beats, listener.beats.size());

    listener.manager.manualBpm()->setEnabled(true);
    beats = 0;
    listener.play(5);
    EXPECT_EQ(beats, 0);
    emit listener.manager.manualBpmBeat()->beatDetected();
    EXPECT_EQ(beats, 1);
}

TEST(MusicManager, CountsManualBeatsFromAResyncOn)
{
    Listener listener;
    zqMusicManager& manager = listener.manager;
    const auto place = [&] {
        listener.play(1.0f / 60);
        return manager.beatPlace();
    };
    manager.manualBpm()->setBpm(120);
    manager.manualBpm()->setEnabled(true);
    manager.manualBpmBeat()->start();
    QThread::msleep(1200);
    const float before = place();
    EXPECT_GT(before, 2.3f);
    manager.manualBpmBeat()->restart();
    EXPECT_LT(place(), before);
}

TEST(MusicFeature, TellsStylesAfterAnySilence)
{
    Listener listener;
    const float volume = std::exchange(listener.music.volume, 0.0f);
    listener.play(1);
    listener.music.volume = volume;
    listener.play(10);
    const auto& shares = listener.manager.m_musicFeature->shares;
    EXPECT_NEAR(shares[0] + shares[1] + shares[2] + shares[3], 1, 1e-4);
    EXPECT_NEAR(shares[4], shares[1] + shares[3], 1e-4);
    EXPECT_TRUE(shares[6] > 0 && shares[6] < 1);
}

TEST(HybridFlash, HidesSlotsBehindEarlierOnes)
{
    Listener listener;
    listener.play(1);
    zqHybridFlash flash = *listener.manager.m_hybridFlash;
    std::iota(flash.order.begin(), flash.order.end(), 0);
    flash.lit.fill(true);
    EXPECT_EQ(flash.getColor(5, 16, 3), 0) << "three lit slots come first";
    EXPECT_EQ(flash.getColor(5, 2, 3), flash.getColor(5)) << "only two of them count";
    EXPECT_EQ(flash.getColor(2, 16, 3), flash.getColor(2));
    flash.lit[1] = flash.lit[5] = false;
    EXPECT_EQ(flash.getColor(3, 16, 3), flash.getColor(3));
    EXPECT_EQ(flash.getColor(5 + 16), 0);
}

TEST(ColorPalette, BlendsItsMatrices)
{
    const struct
    {
        int index;
        float blend;
        std::array<float, 3> in, out;
    } cases[] = {
        {0, 0, {1, 0, 0}, {0, 1, 0}},
        {0, 0, {0, 1, 0}, {0.5f, 1, 0.5f}},
        {0, 1, {1, 0, 0}, {1, 0, 0}},
        {3, 0.5f, {1, 0, 0}, {0.125f, 1, 0.125f}},
        {3, 0, {1, 1, 1}, {0.25f, 1, 1}},
    };
    for (const auto& c : cases) {
        zqHybridColorPalette palette;
        palette.set(c.index, c.blend);
        auto [r, g, b] = c.in;
        palette.colorize(r, g, b);
        EXPECT_EQ((std::array<float, 3>{r, g, b}), c.out);
    }
}
