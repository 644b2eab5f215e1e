#pragma once

#include "zqDurationalStatEstimator.h"
#include "zqSpectrumFrame.h"

#include <array>

/// How far each octave band stands above its own running mean, and how unusual that is.
class zqSpectAdvanced
{
public:
    /// @param decayBase weight that a band's old mean keeps after one second
    explicit zqSpectAdvanced(float decayBase);

    void update(const zqSpectrumFrame& frame);

    std::array<float, zqSpectrumFrame::Bands> bandRatios{}; ///< band / its mean, the outer bands weigh less
    float maxRatio = 0; ///< of the strongest band
    float maxLogRatio = 0; ///< its logarithm against the running mean
    float maxZ = 0; ///< the ratio in deviations from its mean

private:
    std::array<zqDurationalStatEstimator, zqSpectrumFrame::Bands> m_bands;
    zqDurationalStatEstimator m_maxLog;
    zqDurationalStatEstimator m_maxStat;
};
