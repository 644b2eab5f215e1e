#pragma once

#include <QObject>
#include <QString>

#include <atomic>
#include <thread>

/// Unpacks zip archives on a thread of its own. The folder appears when all of it is there, or not at all.
class zqZipExtractor : public QObject
{
    Q_OBJECT
public:
    /// Most bytes that one archive may unpack to.
    static constexpr qint64 MaxUnpackedSize = qint64(2) << 30;

    explicit zqZipExtractor(QObject* parent = nullptr);
    /// Stops an extraction under way and waits for it.
    ~zqZipExtractor() override;

    /// Begins an extraction into a new folder; false while another one runs.
    bool start(const QString& zipPath, const QString& targetDir);
    void cancel() { m_isCancelled = true; }

    /// The same at once, on the calling thread. An empty text on success, else what went wrong.
    static QString extract(const QString& zipPath, const QString& targetDir, qint64 maxSize = MaxUnpackedSize,
        const std::atomic<bool>* isCancelled = nullptr);

signals:
    /// An empty error text means success.
    void finished(const QString& targetDir, const QString& error);

private:
    std::thread m_thread;
    std::atomic<bool> m_isRunning{false};
    std::atomic<bool> m_isCancelled{false};
};
