#include "zqClockDigitalVisualizer.h"

static constexpr float DigitalHeight = 0.28f;

zqClockDigitalVisualizer::zqClockDigitalVisualizer()
    : zqClockVisualizer("Digital")
{
    m_pen.setColorEffect(zqBezierCurveDrawer::Gradient);
}

void zqClockDigitalVisualizer::drawTime(const zqDayTime& time)
{
    m_text.drawTime(m_renderer, m_pen, time, is24(), true, {{}, DigitalHeight});
}
