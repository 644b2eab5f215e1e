#pragma once

#include "zqReactorStages.h"

#include <array>

class zqSoundData;

/// Follows one band of the music with one value, shaped by 20 parameters of 0 to 1.
class zqMusicReactor : public zqReactorStages
{
public:
    enum Parameter
    {
        Algorithm, ///< which stage is the output: spin phase, spin, signal, walker or tracker
        BassTreble,
        Bandwidth,
        Attack,
        Logarithm,
        StatHistoryTime,
        StatSelect,
        StatScale,
        SignalScale,
        SignalLowerBound,
        SignalSustain,
        SignalCutoff,
        TrackerHistoryTime, ///< not used
        TrackerSpeed,
        TrackerVariability,
        SpinSpeedup,
        SpinSensitivity,
        SpinPrecision,
        WalkerWobble,
        WalkerPhaseOffset,
        ParameterCount
    };

    zqMusicReactor();

    /// Reads 20 values and limits them to 0..1.
    void setParams(const float* params);
    /// One sound block through all stages; returns the output.
    float process(const zqSoundData* data);

private:
    void measureOnset(const zqSoundData* data);
    float selectOutput() const;

    std::array<float, ParameterCount> m_parameters;
    float m_lastBand = 0;
};
