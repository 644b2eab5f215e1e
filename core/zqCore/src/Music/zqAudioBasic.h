#pragma once

#include <array>
#include <vector>

class zqSoundData;

/// The simple values of a sound block that many visualizers need: levels relative to the loudest block of the last
/// second, band powers and the spectrum.
class zqAudioBasic
{
public:
    /// One sound block.
    void process(const zqSoundData* soundData);

    float levelL = 0; ///< peak of the left channel by its largest peak within a second, 0 to 1
    float levelR = 0;
    float mono = 0; ///< mean of both
    std::vector<float> bands16 = std::vector<float>(16); ///< powers of equal slices of the spectrum, 0 to 1
    std::vector<float> fft = std::vector<float>(735); ///< bins of 30 Hz by the loudest of the block, 0 to 1
    float volumePowerPre = 0; ///< before the gain correction
    float volumePowerPost = 0; ///< behind it

private:
    using PeakHistory = std::array<float, 60>;
    static float normalise(PeakHistory& history, float peak);

    PeakHistory m_peaksL{};
    PeakHistory m_peaksR{};
};
