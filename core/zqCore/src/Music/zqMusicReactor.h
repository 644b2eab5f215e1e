#pragma once

#include "zqReactorStages.h"

#include <array>

class zqSoundData;

/// Follows one band of the music with one value, shaped by 20 parameters of 0 to 1.
class zqMusicReactor : public zqReactorStages
{
public:
    static constexpr int ParameterCount = 20;
    /// What each parameter is called, in order.
    static const std::array<const char*, ParameterCount> labels;

    zqMusicReactor();

    /// Reads 20 values and limits them to 0..1.
    void setParams(const float* params);
    /// One sound block through all stages; returns the output.
    float process(const zqSoundData* data);

    /// @name The stages of `process`, in their order
    void processStat(const zqSoundData* data, float historyScale);
    void processSignal(float power);
    void processTracker(float historyScale);
    void processSpin();
    void processWalk();

    const std::array<float, ParameterCount>& parameters() const { return m_parameters; }

    bool silent = true; ///< output at most 0.125

private:
    float selectOutput() const;

    std::array<float, ParameterCount> m_parameters;
    float m_lastBand = 0;
};
