#pragma once

#include "zqGrid.h"

/// From time to time the colours of the rainbow run across a board, from the upper left to the lower right. Rows count
/// upwards.
class zqColorWave
{
public:
    zqColorWave() = default;
    /// It ends with this colour of the rainbow, and begins with the one before.
    explicit zqColorWave(int lastColor)
        : m_lastColor(lastColor)
    {
    }

    void restart() { m_untilWave = FirstWave; }
    /// Once in each step of the rules.
    void step();
    /// What the wave makes of a cell's colour now.
    unsigned paint(zqCell cell, unsigned color) const;

private:
    static constexpr int FirstWave = 101;

    int m_lastColor = 0;
    int m_untilWave = FirstWave; ///< steps
};
