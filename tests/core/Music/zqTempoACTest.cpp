#include "zqTempoAC.h"
#include "zqBeatFresh.h"
#include "zqDurationalStatEstimator.h"
#include "zqSigmoidDetector.h"
#include "zqSpectAdvanced.h"
#include "zqSpectrogram.h"

#include <gtest/gtest.h>

#include <cmath>

static constexpr float BlockSeconds = 1.0f / 60;

static zqSpectrumFrame flatFrame(float energy)
{
    zqSpectrumFrame frame;
    frame.energies.fill(energy);
    return frame;
}

TEST(TempoAC, LocksOntoTheBeatFromAnyStart)
{
    constexpr int Period = 30;
    for (int start = 0; start < Period; ++start) {
        zqSpectrogram spectrogram;
        zqTempoAC tempo(117, 0.25f, 0.75f);
        int pulses = 0;
        int late = 0;
        for (int i = 0; i < 1500; ++i) {
            const int age = (i + start) % Period;
            spectrogram.addFrame(flatFrame(0.05f + std::exp(-age * 0.3f)));
            spectrogram.calculateS();
            tempo.update(&spectrogram, true, BlockSeconds);
            if (i >= 900 && tempo.beatPulse == 1) {
                ++pulses;
                late += age > 3 && age < Period - 3;
            }
        }
        EXPECT_NEAR(tempo.bpm, 120, 0.01f) << start;
        EXPECT_NEAR(pulses, 600 / Period, 1) << start;
        EXPECT_EQ(late, 0) << start;
    }
}

TEST(TempoAC, StartsOverWithoutSound)
{
    zqSpectrogram spectrogram;
    zqTempoAC tempo(40, 4, 0.25f);
    for (int i = 0; i < 100; ++i) {
        spectrogram.addFrame(flatFrame(i % 20 == 0));
        spectrogram.calculateS();
        tempo.update(&spectrogram, true, BlockSeconds);
    }
    tempo.update(&spectrogram, false, BlockSeconds);
    EXPECT_EQ(tempo.bpm, 40);
    EXPECT_EQ(tempo.confidence, 0);
    EXPECT_FLOAT_EQ(tempo.phaseStep, 40.0f / 3600);
}

TEST(Spectrogram, FindsLikenessOnlyWhereThereIsSound)
{
    zqSpectrogram spectrogram;
    spectrogram.addFrame(flatFrame(0));
    spectrogram.calculateS();
    EXPECT_EQ(spectrogram.similarity()[1], 0);

    for (const float energy : {0.5f, 0.1f, 0.5f})
        spectrogram.addFrame(flatFrame(energy));
    spectrogram.calculateS();
    EXPECT_FLOAT_EQ(spectrogram.similarity()[2], 1);
    EXPECT_LT(spectrogram.similarity()[1], 0.8f);
}

TEST(Spectrogram, DenoisingTakesAwayWhatNeverStops)
{
    zqSpectrogram spectrogram;
    zqSpectrumFrame frame = flatFrame(0.2f);
    for (int i = 0; i < 700; ++i) {
        frame.energies[0] = i % 30 == 9 ? 1 : 0;
        spectrogram.addFrame(frame);
    }
    const zqSpectrumFrame clean = spectrogram.getNoisedFrame(10, 1.4142135f, true, false);
    EXPECT_NEAR(clean.energies[0], 1, 0.001f) << "a beat stays";
    EXPECT_NEAR(clean.energies[1], 0.1f, 0.001f);

    EXPECT_FLOAT_EQ(spectrogram.getNoisedFrame(0, 1.4142135f, false, false).energies[1], 0.1f);
    const zqSpectrumFrame loud = spectrogram.getNoisedFrame(0, 1.4142135f, false, true);
    EXPECT_FLOAT_EQ(loud.energies[1], 0.2f) << "as loud as before";
}

TEST(StatEstimator, SettlesOnSteadyValuesAndIgnoresNonNumbers)
{
    zqDurationalStatEstimator stat;
    for (int i = 0; i < 6000; ++i)
        stat.add(i % 10 ? 0.5f : NAN);
    EXPECT_NEAR(stat.mean, 0.5f, 1e-3);
    EXPECT_NEAR(stat.relativeDeviation, 0, 0.01f);
    for (int i = 0; i < 6000; ++i)
        stat.add(2);
    EXPECT_EQ(stat.mean, 1);
}

TEST(SpectAdvanced, SteadyBandsStandOutByNothing)
{
    zqSpectAdvanced spectrum(0.303f);
    for (int i = 0; i < 2000; ++i)
        spectrum.update(flatFrame(0.3f));
    const float weights[] = {0.66f, 1, 1, 1, 1, 0.75f, 0.5f, 0};
    for (int i = 0; i < 8; ++i)
        EXPECT_NEAR(spectrum.bandRatios[i], weights[i], 1e-3) << i;
    spectrum.update(flatFrame(0.9f));
    EXPECT_GT(spectrum.maxRatio, 2.5f);
    EXPECT_GT(spectrum.maxZ, 1);
}

TEST(SigmoidDetector, AnswersToRisesOnly)
{
    const auto afterStep = [](float from, float to) {
        zqSigmoidDetector detector;
        for (int i = 0; i < 40; ++i)
            detector.update(i < 30 ? from : to, 1 / 20.5f);
        return detector.result;
    };
    EXPECT_GT(afterStep(0, 1), 0.5f);
    EXPECT_LT(afterStep(1, 0), -0.5f);
    EXPECT_NEAR(afterStep(1, 1), 0, 1e-4);
}

TEST(BeatFresh, NoticesWhatWasNotHeardBefore)
{
    zqBeatFresh fresh;
    for (int i = 0; i < 1000; ++i)
        fresh.update(flatFrame(0.2f), 10);
    EXPECT_EQ(fresh.freshness, 0);
    fresh.update(flatFrame(0.7f), 10);
    EXPECT_NEAR(fresh.freshness, 0.5f, 1e-4);
    EXPECT_GT(fresh.freshZ, 3);
}
