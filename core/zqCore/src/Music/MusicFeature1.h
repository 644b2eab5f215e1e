#pragma once

#include "zqDurationalStatEstimator.h"

#include <array>

class zqSoundData;

/// Guesses the style of the music from the shape of its spectrum and how much that moves.
class MusicFeature1
{
public:
    MusicFeature1();

    void update(const zqSoundData* data);

    /// 0..3 the four styles (classical, world, rock, pop), 4 styles 1 + 3, 5 styles 0 + 1, 6 a two-way score,
    /// 7..12 styles 0..3, 1 + 3 and 0 + 1 again, but of the newest block alone.
    std::array<float, 13> shares{};

private:
    enum Feature
    {
        Centroid,
        RollOff,
        PeakShare,
        Peakiness,
        Bass,
        Mids,
        High,
        FeatureCount
    };
    static constexpr int Styles = 4;
    static constexpr int Inputs = 8;

    void measure(const zqSoundData* data);
    std::array<double, Styles> likelihoods() const;
    float twoWayScore() const;

    std::array<float, FeatureCount> m_features{};
    std::array<zqDurationalStatEstimator, FeatureCount> m_featureStats;
    std::array<zqDurationalStatEstimator, Styles> m_styleStats;
};
