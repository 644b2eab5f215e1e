#pragma once

/// Running mean and deviation of a value that comes 60 times a second. Non-numbers are ignored.
struct zqDurationalStatEstimator
{
    float mean = 0; ///< 0 to 1
    float variance = 0; ///< 0 to 100
    float deviation = 0; ///< 0 to 10
    float relativeDeviation = 0; ///< deviation / mean, 0 to 1000
    float decayBase = 0.707f; ///< weight that the old mean keeps after one second

    /// Returns the relative deviation.
    float add(float x);
    /// How many deviations x lies above the mean; 0 while nothing deviates.
    float zScore(float x) const;
};
