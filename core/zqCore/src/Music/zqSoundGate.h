#pragma once

#include <array>

class zqSoundData;

/// The main silence flag: silent while the mean level of the last 40 blocks stays under a threshold.
class zqSoundGate
{
public:
    /// One sound block.
    void process(const zqSoundData* soundData);
    bool isSilent() const { return m_silent; }

    /// Takes the threshold of the current `sliderValue` from the table and returns its place there.
    int computeSliderValue();
    float threshold() const { return m_threshold; }

    float sliderValue = 0; ///< sensitivity, -1 (every sound counts) to 1 (none does)

private:
    bool m_silent = true;
    float m_lastSliderValue = 100; ///< outside the range, so that the first block computes the threshold
    float m_threshold = 0; ///< block level, a full-scale block is 1000
    std::array<float, 40> m_levels{};
};
