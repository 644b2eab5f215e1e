#pragma once

#include "zqAutoPlayTimer.h"
#include "zqPlayMode.h"
#include "zqSecTimer.h"
#include "zqStoredObject.h"

#include <QTimer>

#include <limits>

/// Moves the show on by itself: after a while, or after some beats, the listeners step to their next item, or the
/// effect changes.
class zqAutoPlay : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(QString id READ id CONSTANT)
    Q_PROPERTY(zqAutoPlayTimer* timer READ timer CONSTANT)
    Q_PROPERTY(zqSecTimer* tempTimer READ tempTimer CONSTANT)
    Q_PROPERTY(zqPlayMode* playMode READ playMode CONSTANT)
    /// Seconds or beats.
    ZQ_RANGE_PROPERTY(double, duration, DefaultDuration, MinDuration, std::numeric_limits<double>::max())
    /// Steps change the effect and leave the item alone.
    ZQ_PROPERTY(bool, isFxOnly, false)
    ZQ_READONLY_PROPERTY(int, progress, 0) ///< percent of the step under way
    Q_PROPERTY(double MIN_DURATION MEMBER MinDuration CONSTANT)
    Q_PROPERTY(double MAX_DURATION MEMBER MaxDuration CONSTANT)
public:
    static constexpr double DefaultDuration = 12;
    static constexpr double MinDuration = 0.1;
    static constexpr double MaxDuration = 999;

    /// The id names its settings.
    zqAutoPlay(const QString& id, QObject* parent, double duration = DefaultDuration);

    QString id() const { return m_id; }
    zqAutoPlayTimer* timer() const { return m_timer; }
    /// Runs while an item has a duration of its own; the step timer rests meanwhile.
    zqSecTimer* tempTimer() const { return m_tempTimer; }
    zqPlayMode* playMode() const { return m_playMode; }

public slots:
    /// Takes what the user typed; false when it is no number within the limits.
    bool setDurationFromString(const QString& text);
    /// The user begins what no step may cut short. Autoplay that changes only effects goes on.
    void stopSteps();
    /// Somebody types in a field that a step would take away, and the next letters would be hotkeys: steps rest until a
    /// minute after the last letter.
    void waitForTyping();
    /// The field has gone, or the rest is over.
    void endTyping();
    void reset();

signals:
    /// QML calls both as well, for its buttons.
    void nextTriggered();
    void previousTriggered();

private:
    void connectParts();
    void holdPicture();
    void tellIfNothingChanges();
    void storeSettings();
    void step();
    void switchProgress();
    void updateProgress();

    QString m_id;
    zqAutoPlayTimer* m_timer;
    zqSecTimer* m_tempTimer;
    zqPlayMode* m_playMode;
    QTimer m_progressTimer;
    QTimer m_typing; ///< runs on after each letter
    bool m_isIdle = false; ///< and the user has been told so
};
