#pragma once

#include "zq3dBezierCurve.h"
#include "zqClockAnalog3dOne.h"

/// Petals instead of hands: they spin, and open with the minute.
class zqClockAnalog3dTwo : public zqRockingDial
{
    Q_OBJECT
public:
    zqClockAnalog3dTwo();

protected:
    void drawTime(const zqDayTime& time) override;

private:
    /// A petal that lies along the x axis, turned about it and then towards a place of the dial.
    void drawPetal(
        const zqTurn& dial, const zq3dBezierCurve& petal, float spin, float angle, unsigned color, bool isInward);
};
