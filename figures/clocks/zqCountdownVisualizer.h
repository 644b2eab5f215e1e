#pragma once

#include "zqBaseTimerVisualizer.h"

#include <QTime>
#include <QTimer>

/// Counts down from a set time, also while something else is on the laser. At the end the full time is back, and stands
/// still.
class zqCountdownVisualizer : public zqBaseTimerVisualizer
{
    Q_OBJECT
public:
    zqCountdownVisualizer();

    QString visualizerName() const override { return "Countdown"; }

public slots:
    /// Also while it runs. An invalid time is none.
    void setTime(const QTime& time);
    void startTimer() override;
    void stopTimer() override;
    void reset() override;
    /// Ends the countdown when its time is over; its own timer calls this then.
    void endInTime();

signals:
    void finished();

protected:
    qint64 shownMs() const override { return std::max<qint64>(0, remainingMs()); }

private:
    qint64 remainingMs() const { return m_setMs - m_runTime.ms(); }
    template <class Change> void change(Change change);
    void rearm();

    qint64 m_setMs = 0;
    QTimer m_end{this};
};
