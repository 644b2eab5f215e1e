#pragma once

#include "zqStereoWave.h"
#include "zqVisualizer.h"

/// The sound's two channels against each other as a cloud of points, red and blue by turns with the tempo.
class zqLissajousVisualizer : public zqVisualizer
{
public:
    zqLissajousVisualizer();

    QString visualizerName() const override { return "Lissajous"; }
    int targetFPS() const override { return 60; }
    void onShouldStart() override;
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    zqStereoWave m_wave;
    zqVec2 m_point; ///< follows the wave, no faster than the beam can
    float m_colorPhase = 0; ///< 0 to 1
};
