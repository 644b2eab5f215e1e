#include "zqBeatSense.h"

#include "zqBeatSenseWeights.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int Tones = zqBeatSense::Bands / 2; ///< a part has their levels, then their rises
static constexpr float Loudness = 3; ///< magnitudes far below its inverse hardly count

/// Sums of what came in, each with weights of its own. Negative ones count as none.
class SenseLayer
{
public:
    template <size_t Size>
    SenseLayer(int outputs, const char (&weights)[Size], float largestWeight, const char* biases, float largestBias)
        : m_inputs(int(Size - 1) / outputs)
        , m_weights(read(weights, int(Size - 1), largestWeight))
        , m_biases(read(biases, outputs, largestBias))
    {
    }

    int outputs() const { return int(m_biases.size()); }

    float sum(int output, const float* in) const
    {
        const float* weights = &m_weights[size_t(output) * m_inputs];
        float sum = m_biases[output];
#pragma omp simd reduction(+ : sum)
        for (int i = 0; i < m_inputs; ++i)
            sum += weights[i] * in[i];
        return sum;
    }

    /// For each row, from it and as many before it as there are weights for. Before the first there is nothing.
    std::vector<float> apply(const std::vector<float>& rows, int rowSize) const
    {
        std::vector<float> in(m_inputs - rowSize);
        in.insert(in.end(), rows.begin(), rows.end());
        std::vector<float> out;
        out.reserve(rows.size() / rowSize * m_biases.size());
        for (size_t first = 0; first + m_inputs <= in.size(); first += rowSize)
            for (int output = 0; output < outputs(); ++output)
                out.push_back(std::max(0.0f, sum(output, &in[first])));
        return out;
    }

private:
    /// A printable character each, finest near 0.
    static std::vector<float> read(const char* text, int count, float largest)
    {
        constexpr int Middle = 80;
        constexpr float Most = 45;
        std::vector<float> values;
        for (int i = 0; i < count; ++i) {
            const int code = text[i] > '\\' ? text[i] - 1 : text[i]; // which is left out
            const float value = float(code - Middle) / Most;
            values.push_back(largest * value * std::abs(value));
        }
        return values;
    }

    int m_inputs;
    std::vector<float> m_weights;
    std::vector<float> m_biases;
};

zqBeatSense::Levels zqBeatSense::levels(const zqSoundData& data)
{
    static const std::array<int, Bands + 1> edges = [] {
        constexpr float BandRatio = 1.26f;
        std::array<int, Bands + 1> bins{1};
        for (int band = 0; band < Bands; ++band)
            bins[band + 1] = std::max(bins[band] + 1, int(float(bins[band]) * BandRatio));
        return bins;
    }();
    Levels levels;
    for (int band = 0; band < Bands; ++band) {
        float magnitude = 0;
        for (int bin = edges[band]; bin < edges[band + 1]; ++bin)
            magnitude += data.binValue(bin);
        levels[band] = std::log(1 + Loudness * magnitude);
    }
    return levels;
}

/// Levels beside their mean, so that loudness doesn't matter, and rises in proportion to it. A row for each beat.
static std::vector<float> compare(const std::vector<zqBeatSense::Part>& parts)
{
    constexpr float LevelWeight = 2;
    constexpr float Little = 0.01f;
    zqBeatSense::Part means{};
    for (const zqBeatSense::Part& part : parts)
        for (int i = 0; i < zqBeatSense::Bands; ++i)
            means[i] += part[i] / float(parts.size());

    std::vector<float> rows;
    rows.reserve(parts.size() * zqBeatSense::Bands);
    for (const zqBeatSense::Part& part : parts) {
        for (int i = 0; i < Tones; ++i)
            rows.push_back(LevelWeight * (part[i] - means[i]));
        for (int i = Tones; i < zqBeatSense::Bands; ++i)
            rows.push_back(std::log1p(part[i] / (means[i] + Little)));
    }
    return rows;
}

float zqBeatSense::fit(const std::vector<Part>& parts)
{
    using namespace BeatSenseWeights;
    static const SenseLayer beats(BeatOutputs, Beat, LargestBeat, BeatBias, LargestBeatBias);
    static const SenseLayer bars(BarOutputs, Bar, LargestBar, BarBias, LargestBarBias);
    static const SenseLayer phrases(BarOutputs, Phrase, LargestPhrase, PhraseBias, LargestPhraseBias);
    static const SenseLayer verdict(1, Verdict, LargestVerdict, "P", 0); // only differences count

    const std::vector<float> heard
        = phrases.apply(bars.apply(beats.apply(compare(parts), Parts * Bands), BeatOutputs), BarOutputs);
    std::array<float, 2 * BarOutputs> summary{}; // means, then the largest
    for (size_t i = 0; i < heard.size(); ++i) {
        const size_t output = i % BarOutputs;
        summary[output] += heard[i] * float(BarOutputs) / float(heard.size());
        summary[BarOutputs + output] = std::max(summary[BarOutputs + output], heard[i]);
    }
    return verdict.sum(0, summary.data());
}
