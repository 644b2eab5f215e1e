#pragma once

#include "zqClockText.h"
#include "zqDial.h"

/// Three sectors on their rings, which carry their numbers round the dial.
class zqClockAnalogSector : public zqDial
{
    Q_OBJECT
public:
    zqClockAnalogSector();

    void prepare() override { m_text.read(0); }

protected:
    void drawTime(const zqDayTime& time) override;

private:
    void drawSector(float angle, float inner, float outer, unsigned color);
    void drawNumber(int number, float angle, float radius, bool isTurnedOver);

    zqClockText m_text;
    zqDigitPen m_pen;
};
