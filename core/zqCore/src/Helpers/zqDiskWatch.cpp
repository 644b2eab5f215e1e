#include "zqDiskWatch.h"

#include <QDebug>
#include <QFileInfo>

zqDiskWatch* zqDiskWatch::instance()
{
    static zqDiskWatch watch;
    return &watch;
}

bool zqDiskWatch::report(const QString& path, bool isWritten)
{
    QMutexLocker lock(&m_mutex);
    if (isWritten) {
        m_unwritten.remove(path);
        return true;
    }
    const bool isFirst = m_unwritten.isEmpty();
    m_unwritten.insert(path);
    lock.unlock();
    if (isFirst) {
        qWarning() << "Can't write" << path;
        emit troubled(QFileInfo(path).path());
    }
    return false;
}

QString zqDiskWatch::troubledFolder() const
{
    const QMutexLocker lock(&m_mutex);
    return m_unwritten.isEmpty() ? QString() : QFileInfo(*m_unwritten.begin()).path();
}
