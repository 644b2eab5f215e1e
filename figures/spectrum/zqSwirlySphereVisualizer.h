#pragma once

#include "zqFigure.h"
#include "zqRankHistory.h"

/// Two lines wound round a sphere from pole to pole. Sounds run along them, and each beat turns the sphere by an
/// eighth.
class zqSwirlySphereVisualizer : public zqFigure
{
public:
    zqSwirlySphereVisualizer();

    QString visualizerName() const override { return "Swirly Sphere"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    zqRankHistory m_history;
    zqAnimatedAngle m_tilt{0, 0.01f, 1};
    zqAnimatedAngle m_winding{0, 0.00785f, 1};
    float m_spin = 0; ///< radians
    float m_lastBeat = 0; ///< the beat's pulse, which falls from 1 to 0
};
