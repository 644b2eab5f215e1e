#pragma once

#include "zqClockVisualizer.h"
#include "zqTurn.h"

/// Base of the dials in space, which rock once a minute: the side of the second hand leans back.
class zqRockingDial : public zqClockVisualizer
{
    Q_OBJECT
protected:
    explicit zqRockingDial(const char* name);

    /// How far the minute has gone from twelve, 0 to 1 and back.
    static float swing(const zqDayTime& time) { return 1 - std::fabs(1 - time.seconds() / 30); }
    /// By a part of a quarter turn.
    static zqTurn leaning(const zqDayTime& time, float part);
    /// On the dial, or at a height above it.
    static zqVec3 placeAt(float angle, float radius, float height)
    {
        return {radius * std::sin(angle), radius * std::cos(angle), height};
    }
    /// A ring of marks through the dial: long ones each quarter, white ones round the second hand.
    void drawRing(const zqTurn& turn, const zqDayTime& time, float height);
    void drawSpoke(const zqTurn& turn, const zqVec3& from, const zqVec3& to, unsigned color);
};

/// Straight hands in a ring of marks, and an arc that circles once a second.
class zqClockAnalog3dOne : public zqRockingDial
{
    Q_OBJECT
public:
    zqClockAnalog3dOne();

protected:
    void drawTime(const zqDayTime& time) override;
};
