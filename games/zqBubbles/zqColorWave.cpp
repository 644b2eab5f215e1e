#include "zqColorWave.h"

#include "zqRainbow.h"

static constexpr int Period = 1001; ///< steps from wave to wave

void zqColorWave::step()
{
    if (--m_untilWave == 0)
        m_untilWave = Period;
}

unsigned zqColorWave::paint(zqCell cell, unsigned color) const
{
    const int since = Period - m_untilWave;
    const int entry = cell.x - cell.y + 23 - since;
    const int count = int(zqRainbow::Colors.size());
    return entry >= 0 && entry < count ? zqRainbow::Colors[size_t((entry + m_lastColor) % count)] : color;
}
