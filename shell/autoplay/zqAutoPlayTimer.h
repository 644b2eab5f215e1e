#pragma once

#include "zqProperty.h"

class zqMultipleBeatDetector;
class zqMusicManager;
class zqSecTimer;

/// The clock of autoplay's steps: counts seconds, or beats at the tempo of the show.
class zqAutoPlayTimer : public QObject
{
    Q_OBJECT
    /// Active and not blocked.
    ZQ_READONLY_PROPERTY(bool, isRunning, false)
    ZQ_PROPERTY(bool, isActive, false)
    /// Set while an item's own duration runs.
    ZQ_PROPERTY(bool, isBlocked, false)
    ZQ_PROPERTY(double, duration, 12) ///< seconds or beats
    ZQ_PROPERTY(bool, isBeats, false)
public:
    static void registerMetatypes();

    zqAutoPlayTimer(const zqMusicManager* music, QObject* parent);

    /// Something else came on show, perhaps by hand: it gets a whole step.
    void restart();
    /// There is nothing more to see: the step ends at once, or with the next beat if it counts beats.
    void endStep();
    /// 0 to 1, as it will be in `aheadMs` milliseconds.
    float progress(int aheadMs) const;

public slots:
    void reset() { set_duration(12); }

signals:
    void nextTriggered();

private:
    void onDurationChanged(double duration);
    void updateRunning();

    zqSecTimer* m_seconds;
    zqMultipleBeatDetector* m_beats;
};
