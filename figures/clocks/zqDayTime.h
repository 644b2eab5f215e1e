#pragma once

#include <QtGlobal>

#include <array>

/// A time of day, in the units and the angles that clocks show.
struct zqDayTime
{
    int hour = 0;
    int minute = 0;
    int second = 0;
    int ms = 0;

    /// Days are left out, before midnight as well as after.
    static zqDayTime fromMs(qint64 ms);
    qint64 toMs() const { return ms + 1000 * (second + 60 * (minute + 60 * qint64(hour))); }

    /// @name With their fractions
    float seconds() const { return float(second) + float(ms) / 1000; }
    float minutes() const { return float(minute) + seconds() / 60; }
    float hours() const { return float(hour) + minutes() / 60; }

    /// @name Where the hands of a dial stand: radians, clockwise from twelve
    float secondAngle() const;
    float minuteAngle() const;
    float hourAngle() const;

    /// 0 to 23, or 12 and 1 to 11.
    int shownHour(bool is24) const { return is24 ? hour : (hour + 11) % 12 + 1; }
};

/// One digit of a time, and how far it looks like another one.
struct zqTimeDigit
{
    int value = 0;
    int other = 0;
    float likeness = 0; ///< 0 to 1
};

/// What digits melt with while a time runs.
enum zqMelting
{
    NoMelting,
    WithNextSecond, ///< a clock's melt into it, a countdown's out of it
    WithLastSecond ///< a stopwatch's melt out of it: no moment reads as a later one
};

enum zqTimePlace
{
    HourTens,
    HourOnes,
    MinuteTens,
    MinuteOnes,
    SecondTens,
    SecondOnes,
    Tenths, ///< these two change at once: nobody could see more
    Hundredths,
    TimePlaces
};

/// The digits of a time by their places.
std::array<zqTimeDigit, TimePlaces> digitsAt(const zqDayTime& time, bool is24, zqMelting melting = WithNextSecond);
