#pragma once

#include <vector>

class zqSoundData;

/// Spectrum bands of any width, compared with each other.
class zqMathSpectrum
{
public:
    /// Fills in one value for each edge: the power from the edge before it (0 for the first) up to this one, counted
    /// in `divisions` slices of the spectrum. The loudest band reads 1; all read 0 in silence.
    static void getNormalizedSpectrumValueFromInterval(
        const zqSoundData* data, const std::vector<int>& edges, int divisions, std::vector<float>& values);
};
