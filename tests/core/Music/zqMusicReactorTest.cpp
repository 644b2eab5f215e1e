#include "zqMusicReactor.h"
#include "SyntheticMusic.h"
#include "zqPresetSignal.h"
#include "zqSoundData.h"

#include <gtest/gtest.h>

TEST(StatValue, ComparesWithTheRecentPast)
{
    zqStatValue steady;
    steady.set(40);
    for (int i = 0; i < 10; ++i)
        steady.add(0.5f);
    EXPECT_NEAR(steady.ratio, 1, 1e-5);
    EXPECT_NEAR(steady.rank, 0.5f, 1e-5);

    steady.add(1);
    EXPECT_NEAR(steady.ratio, 2, 1e-5);
    EXPECT_NEAR(steady.rank, 1, 1e-5);
    EXPECT_NEAR(steady.product, 2, 1e-5);
}

TEST(StatValue, StartsCautiouslyAndNeedsNoWindow)
{
    zqStatValue untouched;
    EXPECT_EQ(untouched.add(1), 0);

    zqStatValue longWindow;
    longWindow.set(1200);
    longWindow.add(0.5f);
    EXPECT_LT(longWindow.add(0.5f), 0.1f) << "two values out of a hundred needed";
}

TEST(BeatTracker, FindsPeriodAndPhaseOfPulses)
{
    for (const int period : {20, 26, 34}) {
        zqBeatTracker tracker;
        tracker.set(12, 60);
        const int sincePulse = 5;
        for (int i = 0; i < 10 * period; ++i)
            tracker.add((i + sincePulse + 1) % period == 0 ? 1 : 0);
        EXPECT_NEAR(tracker.bestbpm(), 1.0f / period, 1e-6) << period;
        EXPECT_NEAR(tracker.bestphase(), float(sincePulse) / period, 1e-6) << period;
    }
}

TEST(BeatTracker, WorksWithAnyRange)
{
    for (const auto& [shortest, longest] : {std::pair{0u, 60u}, {60u, 60u}, {200u, 900u}, {80u, 20u}}) {
        zqBeatTracker tracker;
        tracker.set(shortest, longest);
        for (int i = 0; i < 500; ++i)
            tracker.add(i % 10 == 0);
        EXPECT_GE(tracker.bestphase(), 0);
        EXPECT_LE(tracker.bestphase(), 1);
    }
}

TEST(BeatSignal, HoldsPeaksAndTurnsWithEachRise)
{
    zqBeatSignal signal;
    signal.scale = 1;
    signal.lowerBound = 0;
    signal.sustain = 0.5f;
    EXPECT_EQ(signal.process(1, 1), 1);
    EXPECT_EQ(signal.direction, -1);
    EXPECT_EQ(signal.process(0, 1), 0.5f);
    EXPECT_EQ(signal.process(0, 1), 0.25f);
    EXPECT_EQ(signal.process(1, 1), 1);
    EXPECT_EQ(signal.direction, 1);
}

TEST(MusicReactor, EachAlgorithmGivesItsOwnStage)
{
    const auto stage = [](const zqMusicReactor& reactor, float algorithm) {
        return algorithm < 0.2f ? reactor.spinPhase
            : algorithm < 0.4f  ? reactor.spinPosition
            : algorithm < 0.6f  ? reactor.signalOutput
            : algorithm < 0.8f  ? reactor.walkerOutput
                                : reactor.trackerPhase;
    };
    for (const float algorithm : {0.1f, 0.3f, 0.5f, 0.7f, 0.9f}) {
        float params[zqMusicReactor::ParameterCount] = {algorithm, 0, 0.2f, 0, 0.2f, 0.5f, 0, 0.2f, 0.8f, 0.1f, 0.4f, 0,
            0.5f, 0.3f, 0.6f, 1.7f, 0.2f, 1, 0.5f, -0.2f};
        zqMusicReactor reactor;
        reactor.setParams(params);

        SyntheticMusic music;
        zqSoundData data;
        float least = 1;
        float most = 0;
        for (int i = 0; i < 600; ++i) {
            data.Update(music.next());
            const float output = reactor.process(&data);
            ASSERT_EQ(output, stage(reactor, algorithm));
            least = std::min(least, output);
            most = std::max(most, output);
        }
        EXPECT_LT(least, 0.2f) << algorithm;
        EXPECT_GT(most, 0.8f) << algorithm;
    }
}

TEST(PresetSignal, TurnsAndSpinsWithTheBeatOfItsOwnSignal)
{
    zqPresetSignal preset;
    preset.parameters[zqPresetSignal::TrackerSpeed] = 0.2f;
    preset.init();
    float turned = 0;
    int turns = 0;
    bool spun = false;
    for (int i = 0; i < 1800; ++i) {
        const float walkedTo = preset.walkerOutput;
        preset.processSignal(i % 36 == 0 ? 1 : 0.02f);
        spun |= preset.spinPosition > 0.5f;
        if (i < 600)
            continue;
        turned += preset.beatTracker.bestbpm();
        turns += preset.walkerOutput < walkedTo - 0.5f;
    }
    const float beats = 1 / (preset.beatTracker.bestbpm() * 36);
    EXPECT_NEAR(beats, std::round(beats), 0.01f) << "the period holds whole beats";
    EXPECT_NEAR(turns, turned, 1);
    EXPECT_TRUE(spun);
}
