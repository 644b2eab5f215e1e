#pragma once

#include <QObject>
#include <QPointer>

class zqBeatDetector;

/// One beat for every few beats of another detector, with the progress towards it. Counts only while active.
class zqMultipleBeatDetector : public QObject
{
    Q_OBJECT
    Q_PROPERTY(bool isActive READ get_isActive WRITE set_isActive NOTIFY isActiveChanged)
public:
    explicit zqMultipleBeatDetector(const zqBeatDetector* base, QObject* parent = nullptr);

    bool get_isActive() const { return m_isActive; }
    /// Beats of the other detector for one of this.
    void setBeatCount(int count);
    void reset() { m_count = 0; }
    /// 0 to 1 on the way to the next beat.
    float progress() const;

public Q_SLOTS:
    /// Returns whether it changed.
    bool set_isActive(bool isActive);

Q_SIGNALS:
    void isActiveChanged(bool isActive);
    void beatDetected();

private Q_SLOTS:
    void onActiveChanged(bool active);
    void onBeatDetected();

private:
    QPointer<const zqBeatDetector> m_base;
    bool m_isActive = false;
    int m_count = 0;
    int m_beatCount = 1;
};
