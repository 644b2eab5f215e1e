#pragma once

#include <QByteArray>
#include <QObject>
#include <QThreadPool>
#include <QTimer>

#include <atomic>

class zqDrawScene;
class zqProjectionScene;

/// The drawing page's files in the storage folder: those that the user saves for the playlists, and the last drawing,
/// which follows the page and is there again after a restart or a crash. Another thread reads and writes them, as a
/// disk can take its time.
class zqDrawingFiles : public QObject
{
    Q_OBJECT
public:
    static constexpr int GatheringMs = 300;

    /// The drawing must outlive this.
    explicit zqDrawingFiles(const zqDrawScene& drawing);
    ~zqDrawingFiles() override;

    /// Puts the drawing into the folder "Drawings", unless it is there already; a toast tells the user.
    void save();
    /// Writes what is pending, now.
    void sync();

signals:
    /// The last drawing, once it was read; without layers when there was none.
    void lastRead(const zqProjectionScene& last);

private:
    void readLast();
    void writeLast();
    bool writeLastNow(const zqProjectionScene& drawing);

    const zqDrawScene& m_drawing;
    QThreadPool m_worker; ///< of one thread, so that all happens in order
    QTimer m_gathering; ///< of changes
    QTimer m_retry; ///< while the disk is full
    std::atomic<bool> m_hasFailed{false};
    QByteArray m_lastContent; ///< of the last drawing's file when it was read or written; the worker's
    bool m_isLastRead = false; ///< until then the file holds more than the page does
};
