#include "zqColorMap.h"

#include "zqClamp.h"
#include "zqMaths.h"

#include <algorithm>

zqRgb zqColorMap::at(float place) const
{
    const float position = clamp01(place) * float(m_count - 1);
    const int from = std::min(int(position), std::max(m_count - 2, 0));
    return mix(m_colors[from], m_colors[std::min(from + 1, m_count - 1)], position - float(from));
}

zqRgb zqColorMap::around(float turns) const
{
    const float position = zqMaths::periodIntervalKeeper(turns, 0, 1) * float(m_count);
    const int from = std::min(int(position), m_count - 1);
    return mix(m_colors[from], m_colors[(from + 1) % m_count], position - float(from));
}
