#include "zqVantrelGate.h"

#include "zqMathStat.h"

#include <cmath>

void zqVantrelGate::basicMono(float level)
{
    m_levels.back() = level;
    ageWindow(m_levels); // leaves the newest block at both of the last places: it counts twice

    const bool wasWarm = m_warmUp.done;
    m_warmUp.step(m_levels.size());
    if (!wasWarm)
        return; // also of the block that fills the window

    const int count = m_levels.size();
    m_average = zqMathStat::getFloatAverage(m_levels.data(), count);
    m_ampDiff
        = zqMathStat::getMaxFloatValue(m_levels.data(), count) - zqMathStat::getMinFloatValue(m_levels.data(), count);
    // A share of the difference, not of the average: even music has a high value.
    m_debugValue = m_ampDiff > 0 ? std::abs(m_average - m_ampDiff) / m_ampDiff : 0;
}
