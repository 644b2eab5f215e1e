#pragma once

#include <QMutex>
#include <QObject>
#include <QSet>
#include <QStringList>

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

    /// Somebody has put another file in the place of this one.
    void reportReplaced(const QString& path);
    void reportDamaged(const QString& path);
    QStringList damagedFiles() const;

signals:
    /// Once, until everything is written again.
    void troubled(QString folder);
    /// Once: somebody has put other files in the place of the user's, which stay until the next start reads them.
    void replaced(QString folder);

private:
    mutable QMutex m_mutex;
    QSet<QString> m_unwritten;
    QStringList m_damaged;
    bool m_isReplaced = false;
};
