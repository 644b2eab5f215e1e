#pragma once

#include "zqGrid.h"

/// From time to time the colours of the rainbow run across a board, from the upper left to the lower right. Rows count
/// upwards.
class zqColorWave
{
public:
    /// Once in each step of the rules.
    void step();
    /// What the wave makes of a cell's colour now.
    unsigned paint(zqCell cell, unsigned color) const;

private:
    int m_untilWave = 101; ///< steps
};
