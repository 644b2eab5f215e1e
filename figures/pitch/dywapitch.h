#pragma once

#include <vector>

/// Finds the pitch of a mono sound of 44100 samples a second: measures how far the wave's peaks lie apart, in ever
/// coarser versions of it until two agree, then lets a short memory mend octave errors, jumps and gaps.

/// Between two windows of one sound. Keep it as long as windows come: it also holds the working memory.
struct dywapitch_state
{
    double lastPitch = -1; ///< Hz, -1 for none
    int confidence = -1; ///< -1 for a fresh state, up to 5

    std::vector<double> wave;
    std::vector<int> distanceCounts; ///< how often two peaks lie that many samples apart
    std::vector<int> minima;
    std::vector<int> maxima;
};

/// Forgets the pitch, not the memory.
void dywapitch_inittracking(dywapitch_state* state);
/// Pitch in Hz of the largest power of two of samples that fits into the window; 0 for none.
double dywapitch_computepitch(dywapitch_state* state, const double* samples, int startSample, int sampleCount);

/// @name The two halves of `dywapitch_computepitch`
double dywapitch_computeWaveletPitch(dywapitch_state* state, const double* samples, int startSample, int sampleCount);
/// Takes a measured pitch, or 0, and returns the one to believe.
double dywapitch_dynamicprocess(dywapitch_state* state, double pitch);
