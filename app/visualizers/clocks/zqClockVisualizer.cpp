#include "zqClockVisualizer.h"

#include "zqColorUtil.h"

zqClockVisualizer::zqClockVisualizer(const char* name)
    : m_name(name)
{
    m_isMusicAware = false;
}

unsigned zqClockVisualizer::colorAt(float angle)
{
    return zqColorUtil::colorForStep(-angle / zqMaths::TwoPi, 0);
}
