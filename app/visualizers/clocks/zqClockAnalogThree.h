#pragma once

#include "zqClockText.h"
#include "zqDial.h"

#include <memory>

/// Hours and minutes in digits, a pointer for the second, and an arc that closes with every second.
class zqClockAnalogThree : public zqDial
{
    Q_OBJECT
public:
    zqClockAnalogThree();

    void prepare() override;

protected:
    void drawTime(const zqDayTime& time) override;

private:
    std::unique_ptr<const zqClockText> m_text;
    zqDigitPen m_pen;
};
