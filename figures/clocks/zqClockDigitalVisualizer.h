#pragma once

#include "zqClockText.h"
#include "zqClockVisualizer.h"

/// The time in plain digits, calm and readable from afar.
class zqClockDigitalVisualizer : public zqClockVisualizer
{
    Q_OBJECT
public:
    zqClockDigitalVisualizer();

    void prepare() override { m_text.read(0); }

protected:
    void drawTime(const zqDayTime& time) override;

private:
    zqClockText m_text;
    zqDigitPen m_pen;
};
