#include "zqBeatFresh.h"

#include "zqBlockHistory.h"

#include <cmath>

zqBeatFresh::zqBeatFresh()
{
    m_freshStat.decayBase = 0.85f;
}

void zqBeatFresh::update(const zqSpectrumFrame& frame, int minAge)
{
    for (int band = 0; band < Bands; ++band)
        pushNewest(m_profiles[band], frame.energies[band]);

    freshness = distanceToPast(std::max(minAge, 0) + 1);
    m_freshStat.add(freshness);
    freshZ = m_freshStat.zScore(freshness);
}

/// How far the newest profile lies from the nearest of those back to any age, averaged over the ages.
float zqBeatFresh::distanceToPast(int firstAge) const
{
    std::array<float, Profiles> squares;
#pragma omp simd
    for (int age = firstAge; age < Profiles; ++age) {
        float sum = 0;
        for (int band = 0; band < Bands; ++band) {
            const float difference = m_profiles[band][0] - m_profiles[band][age];
            sum += difference * difference;
        }
        squares[age] = sum;
    }

    float nearest = INFINITY;
    float sum = 0;
    float weights = 0;
    for (int age = firstAge; age < Profiles; ++age) {
        const float weight = 1 - age / float(Profiles - 1);
        nearest = std::min(nearest, squares[age]);
        sum += weight * std::sqrt(nearest / Bands);
        weights += weight;
    }
    return weights > 0 ? sum / weights : 0;
}
