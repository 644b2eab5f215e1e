#include "dywapitch.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr int SampleRate = 44100;
static constexpr int HighestPitch = 3000; ///< Hz
static constexpr int Levels = 6; ///< each has half the samples of the one before
static constexpr double PeakThreshold = 0.75; ///< of the largest deviation from the mean

static constexpr int MaxConfidence = 5;
static constexpr int OctaveConfidence = 3; ///< from here on an octave's jump counts as an error
static constexpr double MaxError = 0.2f; ///< of two pitches that count as the same

void dywapitch_inittracking(dywapitch_state* state)
{
    state->lastPitch = -1;
    state->confidence = -1;
}

static int floorPower2(int value)
{
    int power = 1;
    while (power <= value / 2)
        power *= 2;
    return power;
}

double dywapitch_computepitch(dywapitch_state* state, const double* samples, int startSample, int sampleCount)
{
    return dywapitch_dynamicprocess(state, dywapitch_computeWaveletPitch(state, samples, startSample, sampleCount));
}

namespace {
/// Finds the highest points between two crossings of the mean; with sign -1 the lowest ones.
class PeakFinder
{
public:
    PeakFinder(std::vector<int>& peaks, int sign, double threshold, int minDistance)
        : m_peaks(peaks)
        , m_sign(sign)
        , m_threshold(threshold)
        , m_minDistance(minDistance)
    {
        m_peaks.clear();
    }

    void crossing(int direction) { m_isSeeking = direction == m_sign; }

    /// The wave's slope before and behind a sample.
    void sample(int index, double value, double slopeBefore, double slopeBehind)
    {
        const bool isTurn = m_sign * slopeBefore > 0 && m_sign * slopeBehind <= 0;
        const bool isNear = !m_peaks.empty() && index <= m_peaks.back() + m_minDistance;
        if (!isTurn || isNear || !m_isSeeking || std::abs(value) < m_threshold)
            return;
        m_peaks.push_back(index);
        m_isSeeking = false;
    }

private:
    std::vector<int>& m_peaks;
    int m_sign;
    double m_threshold;
    int m_minDistance;
    bool m_isSeeking = false;
};
} // namespace

static void findPeaks(dywapitch_state& state, int length, double mean, double threshold, int minDistance)
{
    PeakFinder minima(state.minima, -1, threshold, minDistance);
    PeakFinder maxima(state.maxima, 1, threshold, minDistance);
    double before = state.wave[0] - mean;
    double slopeBefore = 0; // no turn at the first sample
    for (int i = 1; i < length; ++i) {
        const double now = state.wave[i] - mean;
        const int direction = before <= 0 && now > 0 ? 1 : before >= 0 && now < 0 ? -1 : 0;
        if (direction != 0) {
            minima.crossing(direction);
            maxima.crossing(direction);
        }
        const double slope = now - before;
        minima.sample(i - 1, before, slopeBefore, slope);
        maxima.sample(i - 1, before, slopeBefore, slope);
        slopeBefore = slope;
        before = now;
    }
}

/// Of each peak to the next two.
static void countDistances(const std::vector<int>& peaks, std::vector<int>& counts)
{
    for (size_t i = 0; i < peaks.size(); ++i)
        for (size_t j = i + 1; j < std::min(i + 3, peaks.size()); ++j)
            ++counts[peaks[j] - peaks[i]];
}

/// The distance round which most lie, and its double when that is as frequent; 0 when there are none.
static double commonDistance(const std::vector<int>& counts, int length, int spread)
{
    int best = 0;
    int bestSum = 0;
    int sum = std::accumulate(counts.begin(), counts.begin() + std::min(spread, length), 0);
    for (int d = 0; d < length; ++d) {
        sum += d + spread < length ? counts[d + spread] : 0;
        sum -= d - spread - 1 >= 0 ? counts[d - spread - 1] : 0;
        if (sum > bestSum || (sum == bestSum && d == 2 * best)) {
            best = d;
            bestSum = sum;
        }
    }
    double weighted = 0;
    for (int d = std::max(0, best - spread); d <= std::min(best + spread, length - 1); ++d)
        weighted += double(d) * counts[d];
    return bestSum > 0 ? weighted / bestSum : 0;
}

static void halve(std::vector<double>& wave, int length)
{
    for (int i = 0; i < length / 2; ++i)
        wave[i] = (wave[2 * i] + wave[2 * i + 1]) / 2;
}

double dywapitch_computeWaveletPitch(dywapitch_state* state, const double* samples, int startSample, int sampleCount)
{
    if (sampleCount < 2)
        return 0;
    int length = floorPower2(sampleCount);
    std::vector<double>& wave = state->wave;
    wave.assign(samples + startSample, samples + startSample + length);
    const double mean = std::accumulate(wave.begin(), wave.end(), 0.0) / length;
    const auto [lowest, highest] = std::minmax_element(wave.begin(), wave.end());
    const double threshold = PeakThreshold * std::max(*highest - mean, mean - *lowest);

    double lastDistance = 0; // none
    for (int level = 0; level < Levels && length >= 2; ++level) {
        const int spread = SampleRate / (HighestPitch << level);
        findPeaks(*state, length, mean, threshold, spread);
        if (state->minima.empty() && state->maxima.empty())
            return 0;
        state->distanceCounts.assign(length, 0);
        countDistances(state->minima, state->distanceCounts);
        countDistances(state->maxima, state->distanceCounts);

        const double distance = commonDistance(state->distanceCounts, length, spread);
        if (lastDistance > 0 && distance > 0 && std::abs(2 * distance - lastDistance) <= 2 * spread)
            return SampleRate / std::ldexp(lastDistance, level - 1);
        lastDistance = distance;
        halve(wave, length);
        length /= 2;
    }
    return 0;
}

static bool isSamePitch(double known, double heard)
{
    return std::abs(known - heard) / heard < MaxError;
}

/// What a measured pitch means next to the known one: itself, its octave above or below, or 0 when it fits nowhere.
static double fittingPitch(const dywapitch_state& state, double pitch)
{
    if (state.lastPitch < 0 || isSamePitch(state.lastPitch, pitch))
        return pitch;
    if (state.confidence >= OctaveConfidence)
        for (double octave : {2 * pitch, pitch / 2})
            if (isSamePitch(state.lastPitch, octave))
                return octave;
    return 0;
}

double dywapitch_dynamicprocess(dywapitch_state* state, double pitch)
{
    const bool isHeard = pitch > 0;
    const double fitting = isHeard ? fittingPitch(*state, pitch) : 0;
    if (fitting > 0) {
        if (state->lastPitch < 0)
            state->confidence = 1;
        else if (fitting == pitch)
            state->confidence = std::min(state->confidence + 1, MaxConfidence);
        return state->lastPitch = fitting;
    }
    if (state->lastPitch < 0)
        return 0;
    if (state->confidence >= 1)
        return --state->confidence >= 1 ? state->lastPitch : 0;
    state->lastPitch = isHeard ? pitch : -1;
    state->confidence = isHeard ? 1 : 0;
    return isHeard ? pitch : 0;
}
