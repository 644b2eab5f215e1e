#include "zqFileNews.h"

#include "zqCore.h"
#include "zqDialogs.h"
#include "zqDiskWatch.h"
#include "zqNotificationManager.h"
#include "zqSettingsFile.h"
#include "zqSingleInstance.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QTimer>

static constexpr int SettledMs = 2000; ///< the window stands, and the settings were written once

/// Builds and installations put new files in the place of those that run.
static bool isProgramReplaced()
{
    const QByteArray folder = ' ' + QFile::encodeName(QDir::cleanPath(QCoreApplication::applicationDirPath() + "/.."));
    QFile files("/proc/self/maps");
    if (!files.open(QIODevice::ReadOnly))
        return false;
    for (const QByteArray& file : files.readAll().split('\n'))
        if (file.endsWith(" (deleted)") && file.contains(folder + '/'))
            return true;
    return false;
}

zqFileNews::zqFileNews(const zqSingleInstance* starts, zqNotificationManager* notifications)
    : QObject(notifications)
    , m_notifications(notifications)
    , m_settings(zqCore::instance()->storageDir() + "/config.ini")
{
    const auto* watch = zqDiskWatch::instance();
    connect(watch, &zqDiskWatch::troubled, this,
        [this](const QString& folder) { m_notifications->showMessage(hintFor(folder)); });
    connect(watch, &zqDiskWatch::replaced, this, &zqFileNews::tellOfReplaced);
    // Who copies a show to a program that waits out of sight wants to see it now.
    connect(starts, &zqSingleInstance::messageReceived, this, &zqFileNews::lookForNewFiles);
    // Before a hand can light without the zones that were lost.
    QTimer::singleShot(0, this, &zqFileNews::tellOfDamaged);
    // What goes wrong at the start would be over before anybody looks.
    QTimer::singleShot(SettledMs, this, &zqFileNews::tellOfTrouble);
}

QString zqFileNews::hintFor(const QString& troubledFolder) const
{
    return tr("Nothing can be saved in %1\nPlease check free space and permissions").arg(troubledFolder);
}

void zqFileNews::tellOfTrouble() const
{
    const auto* watch = zqDiskWatch::instance();
    if (!watch->troubledFolder().isEmpty())
        zqDialogs::instance()->warn(tr("Your changes can't be saved"), hintFor(watch->troubledFolder()));
}

void zqFileNews::tellOfDamaged() const
{
    const auto* watch = zqDiskWatch::instance();
    if (watch->damagedFiles().isEmpty())
        return;
    QString text = tr("Ravelin goes on with copies from before, or with what it could read of them:\n%1")
                       .arg(watch->damagedFiles().join('\n'));
    if (watch->damagedFiles().contains(m_settings))
        text += tr("\n\nPower and safety zones may be older, or gone: please check them.\n"
                   "To begin anew: Settings, Reset.");
    zqDialogs::instance()->warn(tr("Some files can't be read"), text);
}

void zqFileNews::tellOfReplaced(const QString& folder) const
{
    zqDialogs::instance()->warn(tr("Your files were replaced"),
        tr("There are others in %1 now.\nTo use them, end Ravelin with Ctrl+Q and start it again.\n"
           "Until then they stay as they are.")
            .arg(folder));
}

void zqFileNews::lookForNewFiles() const
{
    if (zqSettingsFile::isReplaced(m_settings))
        zqDiskWatch::instance()->report(m_settings, false);
    // A show may be under way, whose keys a pop-up would take.
    if (isProgramReplaced())
        m_notifications->showMessage(
            tr("Ravelin has been updated.\nTo use the new one, press Ctrl+Q and start it again"));
}
