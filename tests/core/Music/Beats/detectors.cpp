#include "SyntheticMusic.h"
#include "zqBeatDetector.h"
#include "zqManualBpm.h"
#include "zqManualBpmBeat.h"
#include "zqMultipleBeatDetector.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"

#include <gtest/gtest.h>

/// Counts the beats of any of the detectors.
template <typename Detector> static void countBeats(const Detector& detector, int& count)
{
    QObject::connect(&detector, &Detector::beatDetected, [&count] { ++count; });
}

TEST(BeatDetector, TakesTheFirstPeakBehindTheInterval)
{
    zqBeatDetector detector;
    detector.setDuration(0.7f);
    int beats = 0;
    countBeats(detector, beats);

    const auto callsUntilBeat = [&] {
        const int before = beats;
        for (int calls = 1; calls < 100; ++calls) {
            detector.process(100, 1, AudioBlock::Seconds);
            if (beats > before)
                return calls;
        }
        return -1;
    };
    EXPECT_EQ(callsUntilBeat(), 27) << "one to arm, then 420 ms";
    EXPECT_EQ(callsUntilBeat(), 27);

    for (int i = 0; i < 100; ++i)
        detector.process(100, 0.8f, AudioBlock::Seconds);
    EXPECT_EQ(beats, 2);
    EXPECT_EQ(detector.progress(), 1);
}

TEST(MultipleBeatDetector, DividesBeatsWhileActive)
{
    zqMusicManager music;
    zqMultipleBeatDetector detector(&music);
    detector.setBeatCount(4);
    int beats = 0;
    countBeats(detector, beats);

    const auto beat = [&](int count) {
        for (int i = 0; i < count; ++i)
            emit music.beatDetected();
    };
    beat(8);
    EXPECT_EQ(beats, 0);
    EXPECT_TRUE(detector.set_isActive(true));
    EXPECT_FALSE(detector.set_isActive(true));
    beat(9);
    EXPECT_EQ(beats, 2);
    EXPECT_FLOAT_EQ(detector.progress(), 0.25f);
    detector.set_isActive(false);
    detector.set_isActive(true);
    beat(3);
    EXPECT_EQ(beats, 2) << "switching off forgets the beat that was counted";
}

TEST(MultipleBeatDetector, CountsTheSameWhereASongBeginsAndEnds)
{
    zqMusicManager music;
    zqMultipleBeatDetector detector(&music);
    detector.setBeatCount(4);
    detector.set_isActive(true);
    int steps = 0;
    countBeats(detector, steps);

    SyntheticMusic song;
    const auto sound = std::make_shared<zqSoundData>();
    const auto beatsToStep = [&](double secondsOfMusic) {
        for (int i = 0; i < secondsOfMusic * AudioBlock::BlocksPerSecond; ++i) {
            sound->Update(song.next());
            music.updateWith(sound, AudioBlock::Seconds);
        }
        detector.reset();
        int beats = 0;
        for (steps = 0; steps == 0; ++beats)
            emit music.beatDetected();
        return beats;
    };
    EXPECT_EQ(beatsToStep(1), 4);
    EXPECT_EQ(beatsToStep(12), 4);
    song.volume = 0;
    EXPECT_EQ(beatsToStep(0.4), 4);
}

TEST(ManualBpmBeat, KeepsTheTempoOnALateTimer)
{
    for (const float bpm : {60.0f, 125.0f, 128.0f, 140.0f}) {
        zqManualBpm manual;
        manual.setBpm(bpm);
        zqManualBpmBeat clock(&manual);
        int beats = 0;
        countBeats(clock, beats);
        for (int ms = 0; ms <= 60050; ms += 50)
            clock.advanceTo(ms);
        EXPECT_EQ(beats, bpm);
    }
}

TEST(ManualBpmBeat, SkipsBeatsMissedInAStall)
{
    zqManualBpm manual;
    zqManualBpmBeat clock(&manual);
    int beats = 0;
    countBeats(clock, beats);
    clock.advanceTo(5300);
    clock.advanceTo(5350);
    EXPECT_EQ(beats, 1);
    clock.advanceTo(6000);
    EXPECT_EQ(beats, 2);

    for (const float noTempo : {0.0f, -120.0f, NAN}) {
        manual.setBpm(noTempo);
        clock.advanceTo(100000);
        EXPECT_EQ(beats, 2);
    }
}
