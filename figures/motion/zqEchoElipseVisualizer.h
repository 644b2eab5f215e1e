#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"

/// Six rings round one middle that tumble, each a little later than the one inside it. The bass makes them differ in
/// size, and each beat throws them apart.
class zqEchoElipseVisualizer : public zqFigure
{
public:
    zqEchoElipseVisualizer();

    QString visualizerName() const override { return "Echo Ellipse"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    zqSwellingLevel m_bass; ///< 0 to 1.9
    zqAnimatedAngle m_hurry{0, 0.0189f, 1}; ///< 0 least tumbled, half a turn most
    float m_hue = 0; ///< steps of the colour wheel
};
