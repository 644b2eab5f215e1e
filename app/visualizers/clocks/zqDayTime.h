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

/// One digit of a time, and how far it has turned into the one that follows.
struct zqTimeDigit
{
    int value = 0;
    int next = 0;
    float progress = 0; ///< 0 to 1 during the last second of its time, 0 before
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

/// The digits of a time by their places. One that stands shows pure digits.
std::array<zqTimeDigit, TimePlaces> digitsAt(const zqDayTime& time, bool is24, bool isRunning = true);
