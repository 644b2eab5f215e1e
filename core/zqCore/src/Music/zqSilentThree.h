#pragma once

#include "zqBlockHistory.h"

#include <array>

class zqSoundData;

/// A silence flag that adapts to the input: its threshold follows the quietest and loudest levels heard so far.
class zqSilentThree
{
public:
    /// One sound block.
    void process(const zqSoundData* soundData);
    bool isSilent() const { return m_hold.silent; }

private:
    void followExtremes(float average);

    std::array<float, 40> m_levels{}; ///< a full-scale block is 1000
    float m_maxAverage = 0;
    float m_minAverage = 1e10f;
    zqWarmUp m_warmUp;
    zqSilenceHold m_hold;
};
