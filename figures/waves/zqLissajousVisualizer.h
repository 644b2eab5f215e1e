#pragma once

#include "zqFigure.h"
#include "zqStereoWave.h"

/// The sound's two channels against each other as a cloud of points, red and blue by turns with the tempo.
class zqLissajousVisualizer : public zqFigure
{
public:
    zqLissajousVisualizer();

    QString visualizerName() const override { return "Lissajous"; }
    void onShouldStart() override;
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    zqStereoWave m_wave;
    zqVec2 m_point; ///< follows the wave, no faster than the beam can
    float m_colorPhase = 0; ///< 0 to 1
};
