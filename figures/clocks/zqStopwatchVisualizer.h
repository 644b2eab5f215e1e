#pragma once

#include "zqBaseTimerVisualizer.h"

/// Counts up from zero.
class zqStopwatchVisualizer : public zqBaseTimerVisualizer
{
    Q_OBJECT
public:
    zqStopwatchVisualizer()
        : zqBaseTimerVisualizer(WithLastSecond)
    {
    }

    QString visualizerName() const override { return "Stopwatch"; }

protected:
    qint64 shownMs() const override { return m_runTime.ms(); }
};
