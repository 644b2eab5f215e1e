#pragma once

#include "zqPresetSignal.h"

class zqSoundData;

/// Bass, mids and highs, each followed by a signal of its own.
class zqBandSignals
{
public:
    /// The first nine parameters of a signal, 0 to 1.
    using Parameters = std::array<float, 9>;

    zqBandSignals(const Parameters& bass, const Parameters& mids, const Parameters& high);

    /// Every sound block.
    void process(const zqSoundData& sound);

    zqPresetSignal bass;
    zqPresetSignal mids;
    zqPresetSignal high;
};
