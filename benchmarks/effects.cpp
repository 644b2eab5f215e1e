#include "HeardMusic.h"
#include "zqFilter.h"
#include "zqFilterFactory.h"
#include "zqVertexFrame.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

static constexpr int Seconds = 4;
static constexpr int PointsPerBlock = 30000 / AudioBlock::BlocksPerSecond;

namespace {
struct Cost
{
    double seconds; ///< for a point
    std::string effect;

    bool operator<(const Cost& other) const { return seconds > other.seconds; }
};
} // namespace

static zqVertexFrame colouredRing()
{
    zqVertexFrame points;
    for (int i = 0; i < PointsPerBlock; ++i) {
        const float angle = 2 * float(M_PI) * float(i) / PointsPerBlock;
        points.emplace_back(0.8f * std::cos(angle), 0.8f * std::sin(angle), 1, float(i % 100) / 100, 0.2f);
    }
    return points;
}

static double secondsFor(zqFilter& effect, zqVertexFrame points)
{
    const auto start = std::chrono::steady_clock::now();
    effect.beginFrame();
    effect.beginPass();
    for (zqVertex& point : points)
        effect.processFilter(point);
    effect.endFrame();
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    benchmark::DoNotOptimize(points.data());
    return passed.count();
}

/// Runs all effects along with the music. The best second of each counts, the dearest comes first.
static std::vector<Cost> measure()
{
    const auto effects = zqFilterFactory::instance()->create(zqFilterFactory::instance()->filterNames());
    const zqVertexFrame points = colouredRing();
    std::vector<Cost> costs;
    for (const auto& effect : effects)
        costs.push_back({1, effect->name().toStdString()});
    HeardMusic music;
    for (int second = 0; second < Seconds; ++second) {
        std::vector<double> sums(effects.size());
        for (int block = 0; block < AudioBlock::BlocksPerSecond; ++block) {
            music.next();
            for (size_t i = 0; i < effects.size(); ++i)
                sums[i] += secondsFor(*effects[i], points);
        }
        for (size_t i = 0; i < effects.size(); ++i)
            costs[i].seconds = std::min(costs[i].seconds, sums[i] / (AudioBlock::BlocksPerSecond * PointsPerBlock));
    }
    std::sort(costs.begin(), costs.end());
    return costs;
}

static void effectOnAPoint(benchmark::State& state)
{
    static const std::vector<Cost> costs = measure();
    const Cost& cost = costs.at(size_t(state.range(0)));
    for (auto _ : state)
        state.SetIterationTime(cost.seconds);
    state.SetLabel(cost.effect);
}
BENCHMARK(effectOnAPoint)
    ->DenseRange(0, zqFilterFactory::instance()->filterNames().size() - 1)
    ->Iterations(1)
    ->UseManualTime();
