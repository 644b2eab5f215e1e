#include "AnalysedMusic.h"
#include "AudioBlock.h"
#include "zqBeatDetector.h"
#include "zqBeatGrid.h"
#include "zqTempoTracker.h"
#include "zqVantrelBeat.h"
#include "zqVantrelBpmSelector.h"
#include "zqVantrelPeaks.h"

#include <gtest/gtest.h>

/// The tempo analysers, joined as the music manager joins them.
class Tempo : public testing::TestWithParam<float>
{
protected:
    void play(float seconds)
    {
        for (int i = 0; i < seconds * 60; ++i) {
            const zqSoundData* data = music.next();
            beat.process(data);
            peaks.process(data);
            tracker.process(data, AudioBlock::Seconds);
            selector.process(tracker.bpm(), beat.bpm, peaks.lastBpmApproximation());
            detector.process(selector.bestBpm(), peaks.output(), AudioBlock::Seconds);
            beats += music.beatStarted();
        }
    }

    AnalysedMusic music;
    zqVantrelBeat beat;
    zqVantrelPeaks peaks;
    zqTempoTracker tracker{true, true, nullptr};
    zqVantrelBpmSelector selector;
    zqBeatDetector detector;
    int beats = 0;
};

TEST_P(Tempo, IsFoundAndBeatsAreCounted)
{
    music.bpm = GetParam();
    detector.setDuration(0.7f);
    play(15);

    int detected = 0;
    QObject::connect(&detector, &zqBeatDetector::beatDetected, [&detected] { ++detected; });
    beats = 0;
    play(20);
    EXPECT_NEAR(tracker.bpm(), GetParam(), GetParam() * 0.01f);
    EXPECT_NEAR(selector.bestBpm(), GetParam(), GetParam() * 0.02f);
    EXPECT_NEAR(detected, beats, 2);
}

INSTANTIATE_TEST_SUITE_P(Beats, Tempo, testing::Values(95.0f, 110.0f, 125.0f, 140.0f));

TEST_F(Tempo, FollowsAChange)
{
    music.bpm = 100;
    play(15);
    music.bpm = 140;
    play(20);
    EXPECT_NEAR(selector.bestBpm(), 140, 4);
}

TEST(BeatGrid, BeginsTheNextSongOnItsFirstSound)
{
    constexpr int BeatBlocks = 30;
    for (int pause = 0; pause < BeatBlocks; pause += 6) {
        zqBeatGrid grid;
        AnalysedMusic song;
        for (int i = 0; i < 20 * AudioBlock::BlocksPerSecond; ++i)
            grid.process(song.next());
        for (int i = 0; i < 2 * AudioBlock::BlocksPerSecond + pause; ++i)
            grid.process(nullptr);

        AnalysedMusic nextSong;
        for (int i = 0; i < 5 * BeatBlocks; ++i) {
            grid.process(nextSong.next());
            if (grid.isBeat()) {
                const int late = (i + BeatBlocks / 2) % BeatBlocks - BeatBlocks / 2;
                EXPECT_NEAR(late, 0, 4) << "after a pause of " << pause << " more blocks";
            }
        }
    }
}

TEST(VantrelBeat, LaysItsGridOnTheDrum)
{
    AnalysedMusic music;
    music.bpm = 100;
    zqVantrelBeat beat;
    for (int i = 0; i < 60 * 10; ++i)
        beat.process(music.next());

    int beats = 0;
    int sinceBeat = 0;
    for (int i = 0; i < 60 * 20; ++i) {
        const float output = beat.process(music.next());
        sinceBeat = music.beatStarted() ? 0 : sinceBeat + 1;
        if (output < 1)
            continue;
        ++beats;
        EXPECT_LE(sinceBeat, 3);
    }
    EXPECT_NEAR(beats, 100 * 20 / 60, 1);
    EXPECT_NEAR(beat.bpm, 100, 6);
}

TEST(VantrelBeat, KnowsMultiplesOfADistance)
{
    struct Case
    {
        int a, b, multiplier;
        float isNoThird;
    };
    for (const Case& c : {Case{60, 30, 2, 1.5f}, {60, 25, 0, 1.5f}, {30, 89, 3, 1.5f}, {150, 100, 0, 0},
             {160, 100, 0, 1.5f}, {0, 30, 0, 0}}) {
        EXPECT_EQ(zqVantrelBeat::getMultiplier(c.a, c.b), c.multiplier) << c.a << " and " << c.b;
        EXPECT_EQ(zqVantrelBeat::getMultiplierFloat(c.a, c.b), c.isNoThird) << c.a << " and " << c.b;
    }
}

TEST(VantrelBeat, FoldsCandidatesIntoTheUsualTempi)
{
    for (const auto& [candidate, folded] : {std::pair(170.0f, 85.0f), {45.0f, 90.0f}, {128.0f, 128.0f}}) {
        zqVantrelBeat beat;
        beat.addNewBpm(candidate, 5);
        beat.makeStatBpm();
        EXPECT_EQ(beat.bpm, folded);
    }
}

TEST(VantrelBeat, DropsATableThatDisagrees)
{
    zqVantrelBeat beat;
    beat.addNewBpm(100, 5);
    beat.addNewBpm(140, 6);
    beat.makeStatBpm();
    EXPECT_EQ(beat.bpm, 120);
    EXPECT_EQ(beat.bpmStats()[0].bpm, 0);
}

TEST(VantrelBeat, MergesRelatedCandidates)
{
    zqVantrelBeat beat;
    for (int i = 0; i < 12; ++i)
        beat.addNewBpm(70, 5);
    beat.addNewBpm(140, 3);
    beat.cleanBpms();
    EXPECT_EQ(beat.bpmStats()[0].score, 63);
    EXPECT_EQ(beat.bpmStats()[1].bpm, 0);
}

TEST(BpmSelector, ChoosesAmongSteadyEstimates)
{
    struct Case
    {
        float tracker, beat, peaks, chosen;
    };
    for (const Case& c : {
             Case{120, 120, 120, 120}, // all agree
             {124, 126, 250, 125}, // the two trackers agree
             {80, 120, 60, 120}, // the tracker hears thirds
             {64, 128, 256, 128}, // the tracker hears every other beat
             {0, 120, 0, 120}, // before the tracker knows anything
             {0, 0, 0, 38}, // nothing is known
         }) {
        zqVantrelBpmSelector selector;
        for (int i = 0; i < 200; ++i)
            selector.process(c.tracker, c.beat, c.peaks);
        EXPECT_NEAR(selector.bestBpm(), c.chosen, 0.01f) << c.tracker << " " << c.beat << " " << c.peaks;
    }
}

TEST(VantrelPeaks, FireOnceAndThenHold)
{
    AnalysedMusic music;
    zqVantrelPeaks peaks;
    float last = 0;
    int sincePeak = 100;
    int count = 0;
    for (int i = 0; i < 60 * 10; ++i) {
        peaks.process(music.next());
        const float output = peaks.output();
        if (output == 1) {
            EXPECT_GE(sincePeak, 12);
            sincePeak = 0;
            ++count;
        } else {
            EXPECT_EQ(output, last == 1 ? 0.99f : 0);
        }
        ++sincePeak;
        last = output;
    }
    EXPECT_GT(count, 15);
}

TEST(TempoTracker, PulsesFallOverABeat)
{
    zqTempoTracker tracker(true, true, nullptr);
    EXPECT_EQ(tracker.bpm(), 120);
    EXPECT_EQ(tracker.confidence(), 0);
    EXPECT_EQ(tracker.output(), 0);

    AnalysedMusic music;
    for (int i = 0; i < 60 * 20 && tracker.output() < 1; ++i)
        tracker.process(music.next(), AudioBlock::Seconds);
    ASSERT_EQ(tracker.output(), 1);

    const float beatSeconds = 60 / tracker.bpm();
    tracker.process(nullptr, beatSeconds / 2);
    EXPECT_NEAR(tracker.output(), 0.5f, 0.01f);
    tracker.process(nullptr, beatSeconds);
    EXPECT_EQ(tracker.output(), 0);
}
