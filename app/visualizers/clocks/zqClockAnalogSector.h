#pragma once

#include "zqClockText.h"
#include "zqDial.h"

#include <memory>

/// Three sectors on their rings, which carry their numbers round the dial.
class zqClockAnalogSector : public zqDial
{
    Q_OBJECT
public:
    zqClockAnalogSector();

    void prepare() override;

protected:
    void drawTime(const zqDayTime& time) override;

private:
    void drawSector(float angle, float inner, float outer, unsigned color);
    void drawNumber(int number, float angle, float radius);

    std::unique_ptr<const zqClockText> m_text;
    zqDigitPen m_pen;
};
