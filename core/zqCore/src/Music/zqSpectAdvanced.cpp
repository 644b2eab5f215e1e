#include "zqSpectAdvanced.h"

#include <algorithm>
#include <cmath>

static constexpr std::array<float, zqSpectrumFrame::Bands> BandWeights = {0.66f, 1, 1, 1, 1, 0.75f, 0.5f, 0};

zqSpectAdvanced::zqSpectAdvanced(float decayBase)
{
    for (zqDurationalStatEstimator& band : m_bands)
        band.decayBase = decayBase;
    for (zqDurationalStatEstimator* stat : {&m_maxLog, &m_maxStat})
        stat->decayBase = std::sqrt(decayBase);
}

/// The ratio's logarithm, from one octave on, against its running mean.
static float logRatio(float ratio, zqDurationalStatEstimator& stat)
{
    const float octaves = ratio > 2 ? std::log2(ratio) : 1;
    stat.add(octaves);
    return octaves / stat.mean;
}

void zqSpectAdvanced::update(const zqSpectrumFrame& frame)
{
    maxRatio = 0;
    for (int i = 0; i < zqSpectrumFrame::Bands; ++i) {
        const float energy = frame.energies[i];
        m_bands[i].add(energy);
        bandRatios[i] = m_bands[i].mean > 0 ? energy / m_bands[i].mean * BandWeights[i] : 0;
        maxRatio = std::max(maxRatio, bandRatios[i]);
    }

    maxLogRatio = logRatio(maxRatio, m_maxLog);
    m_maxStat.add(maxRatio);
    maxZ = m_maxStat.zScore(maxRatio);
}
