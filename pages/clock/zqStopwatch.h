#pragma once

#include "zqStopwatchVisualizer.h"
#include "zqTimerControl.h"

/// Counts up from zero.
class zqStopwatch : public zqTimerControl
{
    Q_OBJECT
public:
    explicit zqStopwatch(QObject* parent)
        : zqTimerControl(new zqStopwatchVisualizer, parent)
    {
    }
};
