#pragma once

#include "zqFigure.h"
#include "zqStereoWave.h"

/// The sound's two channels against each other as one green line.
class zqOscilloscopeVisualizer : public zqFigure
{
public:
    zqOscilloscopeVisualizer();

    QString visualizerName() const override { return "Oscilloscope"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    zqStereoWave m_wave; ///< what came since the last frame
    bool m_isDrawn = false; ///< the next sound begins a new one
    zqVec2 m_point; ///< where the wave was last
};
