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

    std::array<float, zqSpectrumFrame::Bands> lastBands{};
    std::array<float, zqSpectrumFrame::Bands> bandMeans{};
    std::array<float, zqSpectrumFrame::Bands> bandRatios{}; ///< band / its mean, the outer bands weigh less
    float maxRatio = 0; ///< of the strongest band
    float meanRatio = 0; ///< of all bands

    /// The ratios' logarithms against their running means, and the ratios in deviations from theirs.
    float maxLogRatio = 0;
    float maxZ = 0;
    float meanLogRatio = 0;
    float meanZ = 0;

private:
    std::array<zqDurationalStatEstimator, zqSpectrumFrame::Bands> m_bands;
    zqDurationalStatEstimator m_maxLog;
    zqDurationalStatEstimator m_maxStat;
    zqDurationalStatEstimator m_meanLog;
    zqDurationalStatEstimator m_meanStat;
};
