#pragma once

#include <QFileSystemWatcher>
#include <QTimer>

/// Tells when files come to some folders, or go. On a computer that has no watch left, as it keeps many folders in step
/// with others, and for a folder that can't be made yet, it looks now and then.
class zqFolderWatch : public QObject
{
    Q_OBJECT
public:
    explicit zqFolderWatch(QObject* parent = nullptr);

    /// Makes the folder where it is missing.
    void add(const QString& folder);

signals:
    void changed();

private:
    void watch();

    QStringList m_folders;
    QFileSystemWatcher m_watcher;
    bool m_isWatchless = false; ///< Qt logs each attempt that fails: there would be thousands an hour
    QTimer m_lookTimer; ///< runs while a folder is not watched
};
