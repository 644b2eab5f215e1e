#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"

/// Thirteen rings that go through seventeen dances, one after the other. Loudness sizes them, the beat ripples them.
class zqRotCirclesVisualizer : public zqFigure
{
public:
    zqRotCirclesVisualizer();

    QString visualizerName() const override { return "Rotating Circles"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    template <class Placed> void drawRing(int ring, float size, Placed placed);

    double m_clock = 0; ///< radians of the slowest movement; a float would get coarse
    int m_dance = 0;
    float m_sinceChange = 0; ///< frames
    zqSwellingLevel m_loudness;
};
