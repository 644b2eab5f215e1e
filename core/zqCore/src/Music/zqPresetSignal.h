#pragma once

#include "zqReactorStages.h"

#include <array>

/// A reactor for a signal of the caller's own, with one value a sound block.
class zqPresetSignal : public zqReactorStages
{
public:
    /// Places in `parameters`; what is missing here is not read.
    enum Parameter
    {
        HistoryTime,
        StatSelect,
        StatScale,
        SignalScale,
        SignalLowerBound,
        SignalSustain,
        TrackerSpeed = 7,
        TrackerVariability
    };

    zqPresetSignal();

    /// Takes over changed parameters.
    void init();
    /// One value through all stages; returns the output.
    float processSignal(float x);

    std::array<float, 12> parameters; ///< 0 to 1, at first 0.5
    float spinSpeedup = 8.0f / 7;
    float spinSensitivity = 0.15f; ///< a spin starts only above this level
    float walkerWobble = 0.5f; ///< how fast the walker is pulled onto the beat
};
