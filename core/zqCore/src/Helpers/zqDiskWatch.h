#pragma once

#include <QMutex>
#include <QObject>
#include <QSet>

/// Knows whether the user's files reach the disk. Any thread.
class zqDiskWatch : public QObject
{
    Q_OBJECT
public:
    static zqDiskWatch* instance();

    /// Every attempt to write such a file; returns whether it was written.
    bool report(const QString& path, bool isWritten);
    /// The folder of a file that could not be written and still waits for it; empty when all is well.
    QString troubledFolder() const;

signals:
    /// Once, until everything is written again.
    void troubled(QString folder);

private:
    mutable QMutex m_mutex;
    QSet<QString> m_unwritten;
};
