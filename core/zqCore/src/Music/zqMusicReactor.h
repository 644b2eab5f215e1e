#pragma once

#include "zqReactorStages.h"

#include <QStringList>

#include <array>

class zqSoundData;

/// Follows one band of the music with one value, shaped by 20 parameters of 0 to 1.
class zqMusicReactor : public zqReactorStages
{
public:
    static constexpr int ParameterCount = 20;
    /// What each parameter is called, in order.
    static const QStringList labels;

    zqMusicReactor();

    /// Reads 20 values.
    void setParams(const float* params);
    /// Makes `parameters` active as they stand.
    void updateParams();
    /// One sound block through all stages; returns the output.
    float process(const zqSoundData* data);

    /// @name The stages of `process`, in their order
    void processStat(const zqSoundData* data, float historyScale);
    void processSignal(float power);
    void processTracker(float historyScale);
    void processSpin();
    void processWalk();

    std::array<float, ParameterCount> parameters;
    bool silent = true; ///< output at most 0.125
    float silenceAmount = 0; ///< 1 at output 0, 0 from 0.125 on

private:
    void selectOutput();

    std::array<float, ParameterCount> m_active;
    float m_lastBand = 0;
};
