#include "zqClockVisualizer.h"

#include "zqColorUtil.h"

zqClockVisualizer::zqClockVisualizer(const char* name)
    : m_name(name)
{
    m_isMusicAware = false;
}

/// Frames are asked for in bursts and shown evenly. So the time goes on by their length, and leans to the real one.
void zqClockVisualizer::draw()
{
    constexpr double LargestGap = 200; // ms: somebody set the clock, or another figure was on
    constexpr double Lean = 0.05; // of the gap, a frame
    m_shownMs += 1000 * double(seconds());
    const double gap = double(zqTimeSource::msOfDay()) - m_shownMs;
    m_shownMs += std::fabs(gap) > LargestGap ? gap : Lean * gap;
    drawTime(zqDayTime::fromMs(qint64(m_shownMs)));
}

unsigned zqClockVisualizer::colorAt(float angle)
{
    return zqColorUtil::colorForStep(-angle / zqMaths::TwoPi, 0);
}
