#pragma once

#include "zqAnimatedAngle.h"
#include "zqTrailFigure.h"

/// Trails that wander over a globe, each four times, while the globe spins and tumbles.
class zqSuperPolartryVisualizer : public zqTrailFigure
{
public:
    zqSuperPolartryVisualizer();

    QString visualizerName() const override { return "Polar Symmetry"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    float m_level = 0; ///< 0 to 1
    float m_direction = 1; ///< of the spin, 1 or -1
    zqAnimatedAngle m_spin;
    zqAnimatedAngle m_tilt;
};
