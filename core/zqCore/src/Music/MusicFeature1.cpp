#include "MusicFeature1.h"

#include "zqClamp.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int SpectrumBins = 512;
static constexpr float PeakLimit = 1.2f; ///< of the mean magnitude
static constexpr float StyleDecay = 0.8f;
static constexpr double WorstZ = 5; ///< deviations at which an input is as wrong as can be

namespace {
struct Normal
{
    double mean;
    double sigma;
};
} // namespace

/// What each style usually measures: four means, then how much peakiness, bass, mids and high move.
static constexpr Normal StyleTable[8][4] = {
    {{0.4437, 0.0222}, {0.4593, 0.0371}, {0.4544, 0.0196}, {0.4716, 0.0361}},
    {{0.744, 0.0254}, {0.7494, 0.0295}, {0.7257, 0.0267}, {0.7404, 0.0398}},
    {{0.3318, 0.0779}, {0.3555, 0.0886}, {0.4155, 0.0487}, {0.415, 0.0688}},
    {{0.507, 0.1144}, {0.5373, 0.1095}, {0.6823, 0.0859}, {0.6184, 0.1088}},
    {{0.213, 0.0988}, {0.1998, 0.1124}, {0.1092, 0.068}, {0.1579, 0.0883}},
    {{0.2932, 0.2143}, {0.3129, 0.2481}, {0.2141, 0.1698}, {0.268, 0.1731}},
    {{0.6453, 0.1988}, {0.6171, 0.2175}, {0.477, 0.1969}, {0.5209, 0.1895}},
    {{0.3523, 0.2293}, {0.3524, 0.276}, {0.2239, 0.1902}, {0.2812, 0.1805}},
};
static constexpr double StylePriors[4] = {0.2, 0.2, 0.3, 0.3};

MusicFeature1::MusicFeature1()
{
    m_featureStats[Centroid].mean = 0.256249f;
    m_featureStats[RollOff].mean = 0.447609f;
    m_featureStats[PeakShare].mean = 0.273351f;
    m_featureStats[Peakiness].mean = 0.5f;
    for (zqDurationalStatEstimator& style : m_styleStats)
        style.decayBase = StyleDecay;
}

void MusicFeature1::update(const zqSoundData* data)
{
    measure(data);
    for (int i = 0; i < FeatureCount; ++i)
        m_featureStats[i].add(m_features[i]);

    const std::array<double, Styles> likely = likelihoods();
    const double total = likely[0] + likely[1] + likely[2] + likely[3];
    std::array<float, Styles> now;
    std::array<float, Styles> smooth;
    float smoothTotal = 0;
    for (int i = 0; i < Styles; ++i) {
        now[i] = total > 0 ? float(likely[i] / total) : 0;
        m_styleStats[i].add(now[i]);
        smooth[i] = m_styleStats[i].mean;
        smoothTotal += smooth[i];
    }

    const float scale = 1 / std::max(0.01f, smoothTotal);
    const auto publish = [&](int first, const std::array<float, Styles>& styles) {
        for (int i = 0; i < Styles; ++i)
            shares[first + i] = clamp01(styles[i] * scale);
        shares[first + 4] = clamp01((styles[1] + styles[3]) * scale);
        shares[first + 5] = clamp01((styles[0] + styles[1]) * scale);
    };
    publish(0, smooth);
    publish(7, now);
    shares[6] = twoWayScore();
}

/// Measures the shape of the lower spectrum, its magnitudes lifted towards the high end.
void MusicFeature1::measure(const zqSoundData* data)
{
    m_features.fill(0);
    m_features[Bass] = data->GetBass();
    m_features[Mids] = data->GetMids();
    m_features[High] = data->GetHigh();

    std::array<float, SpectrumBins> magnitudes;
    float sum = 0;
    for (int i = 0; i < SpectrumBins; ++i) {
        magnitudes[i] = std::sqrt(i * data->binValue(i));
        sum += magnitudes[i];
    }
    const float mean = std::min(sum / SpectrumBins, 10.0f);
    if (!(mean > 0))
        return;

    float moment = 0;
    float running = 0;
    float peaks = 0;
    int rollOff = 0;
    for (int i = 0; i < SpectrumBins; ++i) {
        moment += i * magnitudes[i];
        running += magnitudes[i];
        if (running < 0.8f * sum)
            rollOff = i;
        if (magnitudes[i] > PeakLimit * mean)
            peaks += magnitudes[i];
    }
    m_features[Centroid] = std::min(moment / mean / SpectrumBins / SpectrumBins, 10.0f);
    m_features[RollOff] = rollOff / float(SpectrumBins);
    m_features[PeakShare] = std::min(peaks / mean / SpectrumBins, 10.0f);

    float peakiness = 0;
    for (int i = 2; i < SpectrumBins; ++i) {
        const float around = (magnitudes[i - 2] + magnitudes[i]) / 2;
        if (magnitudes[i - 1] > around)
            peakiness += 12 * (magnitudes[i - 1] - around) / (magnitudes[i - 1] + around);
    }
    m_features[Peakiness] = clamp01(peakiness / (SpectrumBins - 2));
}

/// How well the running values fit each style. In double: a poor fit lies far below what a float can hold.
std::array<double, MusicFeature1::Styles> MusicFeature1::likelihoods() const
{
    std::array<double, Inputs> inputs;
    for (int i = 0; i < 4; ++i) {
        inputs[i] = m_featureStats[Centroid + i].mean;
        inputs[4 + i] = m_featureStats[Peakiness + i].relativeDeviation;
    }

    std::array<double, Styles> result;
    for (int style = 0; style < Styles; ++style) {
        double exponent = 0;
        for (int i = 0; i < Inputs; ++i) {
            const Normal& usual = StyleTable[i][style];
            const double z = std::min(WorstZ, std::abs(inputs[i] - usual.mean) / usual.sigma);
            exponent -= z * z / 2;
        }
        result[style] = StylePriors[style] * std::exp(exponent);
    }
    return result;
}

/// How much nearer the spectrum's shape lies to one typical point than to another, 0 to 1.
float MusicFeature1::twoWayScore() const
{
    static constexpr Normal First[3] = {{0.4707, 0.0256}, {0.7538, 0.0295}, {0.4068, 0.0374}};
    static constexpr Normal Second[3] = {{0.4324, 0.0301}, {0.7271, 0.0331}, {0.3776, 0.0505}};
    const auto closeness = [this](const Normal* point) {
        double product = 1;
        for (int i = 0; i < 3; ++i)
            product /= std::abs(m_featureStats[Centroid + i].mean - point[i].mean) / point[i].sigma + 1;
        return product;
    };
    const double first = closeness(First);
    return float(first / (first + closeness(Second)));
}
