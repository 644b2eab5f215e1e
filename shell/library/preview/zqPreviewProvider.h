#pragma once

#include "zqVisualizeItem.h"

#include <QDateTime>
#include <QHash>
#include <QObject>
#include <QStringList>
#include <QThreadPool>

class zqPreviewSupport;

/// Knows the picture of every visualizer: a fixed icon, or a preview of the content file that it plays. Previews are
/// drawn in the background and kept in the storage folder until their file changes or goes. Main thread.
class zqPreviewProvider : public QObject
{
    Q_OBJECT
public:
    explicit zqPreviewProvider(QObject* parent);
    /// Waits for the previews under way.
    ~zqPreviewProvider() override;

    static QString getPreviewDir();
    /// Where the preview of a content file is kept. Empty for files that are neither among the program's resources
    /// nor in its storage folder: they get none.
    static QString getPreviewPath(const QString& sourcePath);
    /// Any thread. Returns what the file holds, or would if it could be saved; nothing when there is nothing to see.
    static QByteArray drawPreview(zqPreviewSupport* content, const QString& path);
    /// Those that draw: they leave one core to the laser, also for other work on the user's files.
    QThreadPool& threads() { return m_pool; }

public slots:
    /// Address of the entry's picture; empty while it is being made, and when there is none.
    QString getPreview(const zqVisualizeItem& item);
    /// Drops the preview of a content file that is gone. One that is still there may be shown by other entries.
    void removePreview(const zqVisualizeItem& item);

signals:
    void previewGenerated(QString id, QString previewPath);
    /// The content file shows nothing, or can't be read for now: then it is tried again when somebody asks.
    void previewFailed(QString id, bool isRead);

private:
    /// A preview under way, with the entries that wait for it.
    struct Job
    {
        std::shared_ptr<zqVisualizer> visualizer;
        QDateTime contentTime;
        QStringList ids;
        bool isCancelled = false;
    };

    /// What no file keeps: a preview that the disk had no room for, or that there is nothing to see.
    struct Unsaved
    {
        QDateTime contentTime;
        QString address; ///< with the whole picture in it; empty when there is none
    };

    void renewCache();
    void start(const QString& path, zqPreviewSupport* content);
    void finish(const QString& path, const QByteArray& png, bool isRead);

    QHash<QString, Job> m_jobs; ///< by the preview's path, as are the unsaved ones
    QHash<QString, Unsaved> m_unsaved;
    QThreadPool m_pool;
};
