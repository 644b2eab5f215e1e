#include "SyntheticMusic.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"
#include "zqTempoTracker.h"

#include <benchmark/benchmark.h>

static constexpr int BlocksPerSecond = AudioBlock::BlocksPerSecond;

/// Hands eight seconds of music round and round, a second an iteration.
template <typename Analyse> static void secondOfMusic(benchmark::State& state, Analyse analyse)
{
    SyntheticMusic music;
    std::vector<AudioBlock> blocks(8 * BlocksPerSecond);
    for (AudioBlock& block : blocks)
        block = music.next();

    size_t next = 0;
    for (auto _ : state)
        for (int i = 0; i < BlocksPerSecond; ++i)
            analyse(blocks[next++ % blocks.size()]);
    state.counters["real_time_x"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}

static void everyAnalyser(benchmark::State& state)
{
    zqMusicManager music;
    const auto data = std::make_shared<zqSoundData>();
    secondOfMusic(state, [&](const AudioBlock& block) {
        data->Update(block);
        music.updateWith(data, AudioBlock::Seconds);
    });
}
BENCHMARK(everyAnalyser)->Unit(benchmark::kMillisecond);

/// The part of it that an outside library does, the spectrum included.
static void tempoTrackersAlone(benchmark::State& state)
{
    zqTempoTracker fast(true, true, nullptr);
    zqTempoTracker slow(false, true, nullptr);
    zqSoundData data;
    secondOfMusic(state, [&](const AudioBlock& block) {
        data.Update(block);
        fast.process(&data, AudioBlock::Seconds);
        slow.process(&data, AudioBlock::Seconds);
    });
}
BENCHMARK(tempoTrackersAlone)->Unit(benchmark::kMillisecond);
