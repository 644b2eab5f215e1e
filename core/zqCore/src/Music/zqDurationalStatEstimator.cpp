#include "zqDurationalStatEstimator.h"

#include "AudioBlock.h"

#include <algorithm>
#include <cmath>

float zqDurationalStatEstimator::add(float x)
{
    if (!std::isfinite(x))
        return relativeDeviation;
    const float keep = std::pow(decayBase, AudioBlock::Seconds);
    const float newMean = x + keep * (mean - x);
    const float distance = (x - newMean) * (x - newMean);
    const float newVariance = distance + keep * (variance - distance);
    const float newDeviation = std::sqrt(newVariance);

    relativeDeviation = newMean > 0 ? std::min(newDeviation / newMean, 1000.0f) : 0;
    mean = std::clamp(newMean, 0.0f, 1.0f);
    deviation = std::min(newDeviation, 10.0f);
    variance = std::min(newVariance, 100.0f);
    return relativeDeviation;
}

float zqDurationalStatEstimator::zScore(float x) const
{
    return deviation > 0 ? (x - mean) / deviation : 0;
}
