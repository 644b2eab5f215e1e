#pragma once

#include "zqCountdown.h"
#include "zqFontControl.h"
#include "zqStopwatch.h"

/// The clock page's countdown and stopwatch. One of them is shown; the other goes on.
class zqChronographApp : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(zqCountdown* countdown READ countdown CONSTANT)
    Q_PROPERTY(zqStopwatch* timer READ timer CONSTANT)
    Q_PROPERTY(zqFontControl* fontCtrl READ fontCtrl CONSTANT)
    /// The chronograph is on the laser.
    ZQ_PROPERTY(bool, isActive, false)
    /// The stopwatch is shown, else the countdown.
    ZQ_PROPERTY(bool, isTimer, false)
    /// Digits that melt instead of a font, for both.
    ZQ_PROPERTY(bool, isBezier, false)
    /// What the user typed as the countdown's seconds.
    ZQ_PROPERTY(QString, secTextValue, {})
    ZQ_READONLY_PROPERTY(bool, isSecTextOk, true)
    /// @name Of the shown one
    ZQ_READONLY_PROPERTY(bool, isRunning, false)
    ZQ_READONLY_PROPERTY(bool, isPaused, false)
public:
    explicit zqChronographApp(QObject* parent);

    zqCountdown* countdown() const { return m_countdown; }
    zqStopwatch* timer() const { return m_stopwatch; }
    zqFontControl* fontCtrl() const { return m_fontControl; }

public slots:
    /// Start, pause, resume.
    void toggle() { shownTimer()->toggle(); }
    void reset() { shownTimer()->reset(); }

private:
    zqTimerControl* shownTimer() const;
    void showTimer();
    void showState();
    void readSeconds(const QString& text);

    zqCountdown* m_countdown;
    zqStopwatch* m_stopwatch;
    zqFontControl* m_fontControl;
};
