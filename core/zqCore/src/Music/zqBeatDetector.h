#pragma once

#include <QObject>

#include <atomic>

/// Turns peaks into beats: a peak counts once enough of a beat length has passed since the last beat.
/// Processed on the task thread, `progress` may be read anywhere.
class zqBeatDetector : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    /// One sound block: tempo, output of the peak analyser, seconds since the last block.
    void process(float bpm, float peak, float dt);
    /// The fraction of a beat length that must pass before the next beat.
    void setDuration(float duration) { m_duration = duration; }
    void reset();

    /// How much of that time has passed, 0 to 1.
    float progress() const;

Q_SIGNALS:
    void beatDetected();

private:
    float m_duration = 1;
    bool m_armed = false;
    std::atomic<float> m_elapsed{0}; ///< milliseconds since the detector was armed
    std::atomic<int> m_interval{500}; ///< milliseconds that must pass
};
