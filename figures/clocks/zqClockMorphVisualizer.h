#pragma once

#include "zqClockVisualizer.h"
#include "zqMorphDigits.h"

/// Six numerals, each of which melts into the next one.
class zqClockMorphVisualizer : public zqClockVisualizer
{
    Q_OBJECT
public:
    zqClockMorphVisualizer();

protected:
    zqClockMorphVisualizer(const char* name, const zqMorphDigits& digits);
    void drawTime(const zqDayTime& time) override;

private:
    zqMorphDigits m_digits;
};

/// The same with decimal digits.
class zqClockBezierVisualizer : public zqClockMorphVisualizer
{
    Q_OBJECT
public:
    zqClockBezierVisualizer();
};
