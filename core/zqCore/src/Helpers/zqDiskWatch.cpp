#include "zqDiskWatch.h"

#include "zqSettingsFile.h"

#include <QDebug>
#include <QFileInfo>

#include <utility>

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
    if (zqSettingsFile::isReplaced(path)) {
        lock.unlock();
        reportReplaced(path);
        return false;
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

void zqDiskWatch::reportReplaced(const QString& path)
{
    QMutexLocker lock(&m_mutex);
    const bool isKnown = std::exchange(m_isReplaced, true);
    lock.unlock();
    if (isKnown)
        return;
    qWarning() << "Somebody has replaced" << path;
    emit replaced(QFileInfo(path).path());
}

QString zqDiskWatch::troubledFolder() const
{
    const QMutexLocker lock(&m_mutex);
    return m_unwritten.isEmpty() ? QString() : QFileInfo(*m_unwritten.begin()).path();
}

void zqDiskWatch::reportDamaged(const QString& path)
{
    qWarning() << path << "is damaged";
    const QMutexLocker lock(&m_mutex);
    if (!m_damaged.contains(path))
        m_damaged.append(path);
}

QStringList zqDiskWatch::damagedFiles() const
{
    const QMutexLocker lock(&m_mutex);
    return m_damaged;
}
