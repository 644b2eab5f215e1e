#pragma once

#include "zqVisualizer.h"

/// Base of content whose beams stand in the air: few bright strokes, drawn in their order.
class zqVisualizerBeam : public zqVisualizer
{
public:
    zqVisualizerBeam();

protected:
    /// For the start.
    void setBeamRenderParams();
};
