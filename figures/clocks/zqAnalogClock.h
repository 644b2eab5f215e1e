#pragma once

#include "zqDial.h"

/// Three arcs that grow with the hours, the minutes and the seconds, each with a hand at its end.
class zqAnalogClock : public zqDial
{
    Q_OBJECT
public:
    zqAnalogClock();

protected:
    void drawTime(const zqDayTime& time) override;

private:
    void drawTicksOfBlock(float value, float radius, float passed, float coming, unsigned twelveColor);
};
