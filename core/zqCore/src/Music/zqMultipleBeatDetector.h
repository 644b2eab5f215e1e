#pragma once

#include "zqProperty.h"

#include <QPointer>

class zqBeatDetector;

/// One beat for every few beats of another detector, with the progress towards it. Counts only while active.
class zqMultipleBeatDetector : public QObject
{
    Q_OBJECT
    ZQ_PROPERTY(bool, isActive, false)
public:
    explicit zqMultipleBeatDetector(const zqBeatDetector* base, QObject* parent = nullptr);

    /// Beats of the other detector for one of this.
    void setBeatCount(int count);
    void reset() { m_count = 0; }
    /// 0 to 1 on the way to the next beat.
    float progress() const;

Q_SIGNALS:
    void beatDetected();

private Q_SLOTS:
    void onActiveChanged(bool active);
    void onBeatDetected();

private:
    QPointer<const zqBeatDetector> m_base;
    int m_count = 0;
    int m_beatCount = 1;
};
