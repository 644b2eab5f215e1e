#pragma once

#include <QBasicTimer>
#include <QSettings>
#include <QThreadPool>

#include <atomic>

/// The settings of a `zqSettingsFile`. They live in memory: changes gather for a moment before another thread writes
/// them, as a disk can take its time and a slider that moves changes them at every step. What can't be written is
/// tried again and again. `sync` does nothing: use `save`.
class zqGatheredSettings : public QSettings
{
    Q_OBJECT
public:
    static constexpr int GatheringMs = 300;

    explicit zqGatheredSettings(const QString& path, QObject* parent = nullptr);
    ~zqGatheredSettings() override;

    /// Writes what is pending, now; false when that fails. Within an event loop it doesn't wait for a slow disk.
    bool save();

protected:
    bool event(QEvent* event) override;

private:
    void readFile();
    bool saveNow();
    bool saveInTime();
    void saveAside();
    QVariantMap values() const;
    bool write(const QVariantMap& values, int turn) const;

    QString m_path;
    QBasicTimer m_timer;
    QVariantMap m_written; ///< what the file holds
    QVariantMap m_pending; ///< what the other thread writes
    std::atomic<bool> m_isPendingWritten{false};
    std::atomic<int> m_turn{0}; ///< of the writers: only the last one's values may reach the file
    QThreadPool m_writer; ///< of one thread
};
