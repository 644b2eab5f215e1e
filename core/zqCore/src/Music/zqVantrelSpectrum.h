#pragma once

#include <vector>

class zqSoundData;

/// Remembers which pitch dominated lately, in the whole spectrum and between any two frequencies.
class zqVantrelSpectrum
{
public:
    static constexpr int BinCount = 735; ///< bins of 30 Hz

    /// One sound block.
    void process(const zqSoundData* soundData);
    /// Lets the dominance fade and credits the loudest bin of `fft`.
    void doSprectrumStats();

    /// The bin that dominated lately between two frequencies, the upper one excluded.
    int getMaxBinForHzInterval(float fromHz, float toHz) const;

    std::vector<float> fft = std::vector<float>(BinCount); ///< the last block's spectrum, 0 to 1
    std::vector<float> history = std::vector<float>(BinCount); ///< how much each bin dominated lately
};
