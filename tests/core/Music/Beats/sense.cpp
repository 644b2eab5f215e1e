#include "AnalysedMusic.h"
#include "zqBeatSense.h"

#include <gtest/gtest.h>

/// The parts of all beats that a song at 112.5 beats a minute has from a block on, four blocks each.
static std::vector<zqBeatSense::Part> partsFrom(int first, const std::vector<zqBeatSense::Levels>& levels)
{
    constexpr int PartBlocks = 4;
    std::vector<zqBeatSense::Part> parts(zqBeatSense::MostBeats * zqBeatSense::Parts);
    for (size_t i = 0; i < parts.size() * PartBlocks; ++i) {
        const zqBeatSense::Levels& now = levels[first + i];
        const zqBeatSense::Levels& before = levels[first + i - 1];
        zqBeatSense::Part& part = parts[i / PartBlocks];
        for (int band = 0; band < zqBeatSense::Bands; ++band) {
            part[band / 2] += now[band] / (2 * PartBlocks);
            part[(zqBeatSense::Bands + band) / 2] += std::max(0.0f, now[band] - before[band]) / (2 * PartBlocks);
        }
    }
    return parts;
}

TEST(BeatSense, PrefersTheDrumsToLoudHatsBetweenThem)
{
    constexpr int BeatBlocks = 32;
    AnalysedMusic song;
    song.bpm = AudioBlock::BlocksPerMinute / BeatBlocks;
    song.hats = 1.2f;
    std::vector<zqBeatSense::Levels> levels;
    int firstBeat = 0;
    while (levels.size() < 20 * BeatBlocks) {
        levels.push_back(zqBeatSense::levels(*song.next()));
        if (firstBeat == 0 && song.beatStarted())
            firstBeat = int(levels.size()) - 1;
    }
    const float onBeat = zqBeatSense::fit(partsFrom(firstBeat, levels));
    for (int late = BeatBlocks / 4; late < BeatBlocks; late += BeatBlocks / 4)
        EXPECT_GT(onBeat, zqBeatSense::fit(partsFrom(firstBeat + late, levels)) + 1) << late << " blocks late";
}
