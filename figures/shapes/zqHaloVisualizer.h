#pragma once

#include "FilterColorize.h"
#include "zqFigure.h"
#include "zqLoudness.h"

/// Three rings round the viewer's place, each with waves that swing with a tempo of its own, and a tremor on the beat.
class zqHaloVisualizer : public zqFigure
{
public:
    zqHaloVisualizer();

    QString visualizerName() const override { return "Halo"; }
    void draw() override;

private:
    void drawRing(int waves, float phase, float tremor);

    FilterColorize m_wheel;
    zqSinkingLevel m_tremor;
    zqAnimatedAngle m_tilt{0, 0.005f, 1};
    zqAnimatedAngle m_drift{0, 0.01f, 1}; ///< of all waves while it is idle
};
