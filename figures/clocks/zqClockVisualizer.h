#pragma once

#include "zqDayTime.h"
#include "zqFigure.h"
#include "zqMaths.h"
#include "zqTimeSource.h"

#include <atomic>

/// Base of the clocks. They show the time of day and don't listen to the music.
class zqClockVisualizer : public zqFigure
{
    Q_OBJECT
public:
    explicit zqClockVisualizer(const char* name);

    QString visualizerName() const override { return m_name; }
    void draw() final;

public slots:
    /// Hours from 0 to 23 instead of 1 to 12, where a clock writes them.
    void setIs24(bool is24) { m_is24 = is24; }

protected:
    virtual void drawTime(const zqDayTime& time) = 0;
    bool is24() const { return m_is24; }

    /// Clocks wear the rainbow: red at twelve, and once round. The angle is in radians, clockwise.
    static unsigned colorAt(float angle);
    static float angleOf(int second) { return zqMaths::TwoPi * float(second) / 60; }
    /// How far a mark lies from a hand, the short way round: 0 to 30 seconds.
    static int distance(int mark, int second) { return 30 - std::abs(30 - std::abs(mark - second) % 60); }

private:
    const char* m_name;
    double m_shownMs = 0; ///< of the day
    std::atomic<bool> m_is24{true};
};
