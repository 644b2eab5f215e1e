#pragma once

#include "zqQSound.h"
#include "zqTimerControl.h"

class zqCountdownVisualizer;

/// Counts down from a time that the user gives in seconds, or in parts. Its end is heard and seen on every page.
class zqCountdown : public zqTimerControl
{
    Q_OBJECT
    ZQ_PROPERTY(int, secondsValue, 0)
    /// @name The same in parts, whole days left out
    ZQ_PROPERTY(int, hours, 0)
    ZQ_PROPERTY(int, minutes, 0)
    ZQ_PROPERTY(int, seconds, 0)
public:
    explicit zqCountdown(QObject* parent);

private:
    zqCountdown(zqCountdownVisualizer* visualizer, QObject* parent);
    void applySecondsTime(int time);
    void applyTime();
    void onFinished();

    zqCountdownVisualizer* m_visualizer;
    zqQSound m_bell;
    bool m_isSplitting = false; ///< a time in seconds into its parts
};
