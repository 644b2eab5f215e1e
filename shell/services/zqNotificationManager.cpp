#include "zqNotificationManager.h"

#include "zqDiskWatch.h"
#include "zqService.h"

void zqNotificationManager::showToast(const QString& message)
{
    if (auto* notifications = findService<zqNotificationManager>())
        notifications->showMessage(message);
}

void zqNotificationManager::showSaved(const QString& message)
{
    const QString folder = zqDiskWatch::instance()->troubledFolder();
    showToast(folder.isEmpty() ? message : tr("Nothing can be saved in %1").arg(folder));
}
