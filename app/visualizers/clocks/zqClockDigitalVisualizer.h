#pragma once

#include "zqClockText.h"
#include "zqClockVisualizer.h"

#include <memory>

/// The time in plain digits, calm and readable from afar.
class zqClockDigitalVisualizer : public zqClockVisualizer
{
    Q_OBJECT
public:
    zqClockDigitalVisualizer();

    void prepare() override;

protected:
    void drawTime(const zqDayTime& time) override;

private:
    std::unique_ptr<const zqClockText> m_text;
    zqDigitPen m_pen;
};
