#pragma once

#include "zqTrailFigure.h"

/// Trails that wander round the middle, each six times.
class zqSuperSymmetryVisualizer : public zqTrailFigure
{
public:
    zqSuperSymmetryVisualizer();

    QString visualizerName() const override { return "Super Symmetry"; }
    void draw() override;
};
