#include "zqDayTime.h"

#include "zqMaths.h"

static constexpr qint64 DayMs = 24 * 60 * 60 * 1000;

zqDayTime zqDayTime::fromMs(qint64 ms)
{
    const int ofDay = int((ms % DayMs + DayMs) % DayMs);
    zqDayTime time;
    time.ms = ofDay % 1000;
    time.second = ofDay / 1000 % 60;
    time.minute = ofDay / 60000 % 60;
    time.hour = ofDay / 3600000;
    return time;
}

float zqDayTime::secondAngle() const
{
    return zqMaths::TwoPi * seconds() / 60;
}

float zqDayTime::minuteAngle() const
{
    return zqMaths::TwoPi * minutes() / 60;
}

float zqDayTime::hourAngle() const
{
    constexpr qint64 TurnMs = DayMs / 2;
    return zqMaths::TwoPi * float(toMs() % TurnMs) / float(TurnMs);
}

static std::array<int, TimePlaces> valuesAt(const zqDayTime& time, bool is24)
{
    const int hour = time.shownHour(is24);
    return {hour / 10, hour % 10, time.minute / 10, time.minute % 10, time.second / 10, time.second % 10, time.ms / 100,
        time.ms / 10 % 10};
}

std::array<zqTimeDigit, TimePlaces> digitsAt(const zqDayTime& time, bool is24, zqMelting melting)
{
    constexpr qint64 Second = 1000;
    const qint64 ms = time.toMs();
    const qint64 otherMs = melting == WithNextSecond ? ms + Second : ms < Second ? ms : ms - Second;
    const auto now = valuesAt(time, is24);
    const auto other = melting == NoMelting ? now : valuesAt(zqDayTime::fromMs(otherMs), is24);
    const float part = float(time.ms) / Second;
    const float likeness = melting == WithNextSecond ? part : 1 - part;
    std::array<zqTimeDigit, TimePlaces> digits;
    for (int place = 0; place < TimePlaces; ++place)
        digits[place] = {now[place], other[place], now[place] == other[place] ? 0 : likeness};
    return digits;
}
