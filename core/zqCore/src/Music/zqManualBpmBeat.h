#pragma once

#include <QElapsedTimer>
#include <QObject>
#include <QTimer>

#include <mutex>

class zqManualBpm;

/// A clock that beats at the manual tempo. A beat may come up to 50 ms late, the tempo stays exact.
class zqManualBpmBeat : public QObject
{
    Q_OBJECT
public:
    explicit zqManualBpmBeat(const zqManualBpm* manualBpm, QObject* parent = nullptr);

    void start();
    /// Starts anew: the next beat comes a full beat length from now.
    void restart() { start(); }
    void stop();
    bool isRunning() const { return m_timer.isActive(); }

    /// Beats when one is due at this time, in milliseconds since the start.
    void advanceTo(qint64 elapsedMs);
    /// How much of the beat under way has passed, 0 to 1.
    float progress() const;
    /// Beats since the start and the part of the one under way. Any thread.
    double place() const;

Q_SIGNALS:
    void beatDetected();

private:
    double sinceBeat() const;

    const zqManualBpm* m_manualBpm;
    QTimer m_timer;
    mutable std::mutex m_mutex; ///< guards what follows
    QElapsedTimer m_clock;
    double m_lastDueMs = 0; ///< when the last beat was due, not when it came
    double m_beats = 0; ///< due until then
};
