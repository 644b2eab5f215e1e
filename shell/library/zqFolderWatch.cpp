#include "zqFolderWatch.h"

#include <QDir>
#include <QFileInfo>

static constexpr int LookMs = 1000;

zqFolderWatch::zqFolderWatch(QObject* parent)
    : QObject(parent)
{
    m_lookTimer.setInterval(LookMs);
    connect(&m_watcher, &QFileSystemWatcher::directoryChanged, this, &zqFolderWatch::watch);
    connect(&m_lookTimer, &QTimer::timeout, this, &zqFolderWatch::watch);
    connect(&m_watcher, &QFileSystemWatcher::directoryChanged, this, &zqFolderWatch::changed);
    connect(&m_lookTimer, &QTimer::timeout, this, &zqFolderWatch::changed);
}

void zqFolderWatch::add(const QString& folder)
{
    QDir().mkpath(folder);
    m_folders.append(folder);
    watch();
}

void zqFolderWatch::watch()
{
    bool areAllWatched = true;
    for (const QString& folder : qAsConst(m_folders)) {
        const bool isWatched
            = m_watcher.directories().contains(folder) || (!m_isWatchless && m_watcher.addPath(folder));
        m_isWatchless |= !isWatched && QFileInfo::exists(folder);
        areAllWatched &= isWatched;
    }
    if (areAllWatched)
        m_lookTimer.stop();
    else if (!m_lookTimer.isActive())
        m_lookTimer.start();
}
