#pragma once

#include "zqDurationalStatEstimator.h"
#include "zqSpectrumFrame.h"

#include <array>

/// Notices sounds unlike everything in the last 15 seconds.
class zqBeatFresh
{
public:
    zqBeatFresh();

    /// @param minAge blocks that are too new to compare with
    void update(const zqSpectrumFrame& frame, int minAge);

    float freshness = 0; ///< distance from the most alike earlier blocks
    float freshZ = 0; ///< freshness in deviations from its mean

private:
    float distanceToPast(int firstAge) const;

    static constexpr int Profiles = 900;
    static constexpr int Bands = 5;

    std::array<std::array<float, Profiles>, Bands> m_profiles{}; ///< newest first
    zqDurationalStatEstimator m_freshStat;
};
