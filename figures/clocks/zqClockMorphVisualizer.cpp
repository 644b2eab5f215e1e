#include "zqClockMorphVisualizer.h"

zqClockMorphVisualizer::zqClockMorphVisualizer()
    : zqClockMorphVisualizer("Chinese", zqMorphDigits(ChineseNumerals))
{
}

zqClockBezierVisualizer::zqClockBezierVisualizer()
    : zqClockMorphVisualizer("Bezier", zqMorphDigits(DecimalNumerals))
{
}

zqClockMorphVisualizer::zqClockMorphVisualizer(const char* name, const zqMorphDigits& digits)
    : zqClockVisualizer(name)
    , m_digits(digits)
{
}

void zqClockMorphVisualizer::drawTime(const zqDayTime& time)
{
    m_digits.draw(m_renderer, digitsAt(time, is24()), HourTens);
}
