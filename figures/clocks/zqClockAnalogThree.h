#pragma once

#include "zqClockText.h"
#include "zqDial.h"

/// Hours and minutes in digits, a pointer for the second, and an arc that closes with every second.
class zqClockAnalogThree : public zqDial
{
    Q_OBJECT
public:
    zqClockAnalogThree();

    void prepare() override { m_text.read(0); }

protected:
    void drawTime(const zqDayTime& time) override;

private:
    zqClockText m_text;
    zqDigitPen m_pen;
};
