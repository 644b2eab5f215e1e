#include "zqAnalogClock.h"

static constexpr float HourRadius = 0.33f;
static constexpr float TwelveMark = 0.28f; ///< its inner end
static constexpr float MinuteRadius = 0.66f;
static constexpr float MinuteTicks = 0.67f; ///< their inner ends
static constexpr float SecondRadius = 0.99f;
static constexpr float SecondTicks = 0.9f; ///< their outer ends
static constexpr float AnalogClockHub = 0.05f;
static constexpr float LongTick = 0.1f;
static constexpr float ShortTick = 0.005f; ///< a dot
static constexpr float ShortSecondTick = 0.01f;

zqAnalogClock::zqAnalogClock()
    : zqDial("Radial")
{
}

void zqAnalogClock::drawTime(const zqDayTime& time)
{
    const float hour = time.hourAngle();
    const float minute = time.minuteAngle();
    const float second = time.secondAngle();
    const unsigned color = colorAt(second);

    drawArc(HourRadius, 0, hour, color);
    drawHand(hour, AnalogClockHub, HourRadius, color);
    for (int i = 0; i < 12; ++i) {
        const float angle = angleOf(5 * i);
        drawHand(angle, i == 0 ? TwelveMark : HourRadius, HourRadius + (hour > angle ? LongTick / 2 : ShortTick),
            i == 0 ? color : colorAt(angle));
    }

    // A hand starts outside the arcs that have passed it already.
    drawArc(MinuteRadius, 0, minute, color);
    drawHand(minute, hour > minute ? HourRadius : AnalogClockHub, MinuteRadius, color);
    drawTicksOfBlock(time.minutes(), MinuteTicks, LongTick, ShortTick, color);
    drawHand(0, MinuteRadius, SecondRadius, color);

    drawColoredArc(SecondRadius, 0, second, colorAt);
    drawHand(second, minute > second ? MinuteRadius : hour > second ? HourRadius : AnalogClockHub, SecondRadius, color);
    drawTicksOfBlock(time.seconds(), SecondTicks, -LongTick, -ShortSecondTick, color);
}

/// Of the five minutes or seconds that are passing.
void zqAnalogClock::drawTicksOfBlock(float value, float radius, float passed, float coming, unsigned twelveColor)
{
    const int first = int(value) / 5 * 5;
    for (int i = first; i < first + 5; ++i)
        drawHand(angleOf(i), radius, radius + (value > float(i) ? passed : coming),
            i == 0 ? twelveColor : colorAt(angleOf(i)));
}
