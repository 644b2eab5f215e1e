#pragma once

#include <QObject>

#include <atomic>

class zqBeatDetector;

/// Counts the beats of a detector over two seconds and reports them as beats per minute.
class zqBpmBeatDetector : public QObject
{
    Q_OBJECT
public:
    explicit zqBpmBeatDetector(zqBeatDetector* base, QObject* parent = nullptr);

    /// Steps of 30; 0 before the first two seconds are over.
    int bpm() const { return m_bpm; }

public Q_SLOTS:
    /// One sound block, on the thread that processes the base detector; delta in seconds.
    void process(float delta);
    void reset();

private:
    float m_elapsed = 0; ///< milliseconds
    int m_beats = 0;
    std::atomic<int> m_bpm{0};
};
