#pragma once

#include "FilterColorize.h"
#include "zqTrailFigure.h"

/// Trails that wander through a wheel of colours, mirrored left and right, up and down.
class zqSymmetryVisualizer : public zqTrailFigure
{
public:
    zqSymmetryVisualizer();

    QString visualizerName() const override { return "Symmetry Flip"; }
    void draw() override;

private:
    FilterColorize m_wheel;
};
