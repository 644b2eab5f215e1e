#pragma once

#include "zqBeatSignal.h"
#include "zqBeatTracker.h"
#include "zqStatValue.h"

/// The stages that the music reactors share: a statistic finds what stands out, an envelope holds it, a beat
/// tracker finds its period, and two motions follow that beat.
class zqReactorStages
{
public:
    float output = 0;
    float statOutput = 0; ///< how much the newest value stands out, 0 to 1
    float signalOutput = 0; ///< the same, held and decaying, 0 to 1
    zqBeatTracker beatTracker;
    float trackerPhase = 0; ///< the tracker's best phase, 0 to 1

    float spinDirection = 1;
    float spinPosition = 0; ///< 0 to 1 while a spin runs, 0 after it
    float spinPhase = 0; ///< turns on by a quarter of the spin's way, wraps at 1

    float walkerOutput = 0; ///< turns with the tracked beat, wraps at 1

protected:
    /// @param select below 1/3 the ratio, above 2/3 the rank, between them the product
    float measure(float select, float scale) const;
    void setEnvelope(float scale, float lowerBound, float sustain);
    void setWindow(float historyTime);
    void setLags(float speed, float variability);
    void track();
    void spin(float sensitivity, float precision, float speedup, float minSpeed);
    void walk(float phaseOffset, float maxCorrection);

    zqStatValue m_statistic;
    zqBeatSignal m_envelope;

private:
    bool m_spinRunning = false;
    float m_spinSpeed = 0;
    float m_walkerPosition = 0;
};
