#include "zqNotificationManager.h"

#include "zqDiskWatch.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqTools.h"

void zqNotificationManager::showToast(const QString& message)
{
    if (auto* notifications = findService<zqNotificationManager>())
        notifications->showMessage(message);
}

void zqNotificationManager::showSaved(const QString& message)
{
    const bool isSaved = zqSettingsWrapper::instance()->sync() && zqDiskWatch::instance()->troubledFolder().isEmpty();
    showToast(isSaved ? message : tr("Nothing can be saved in %1").arg(zqTools::storageLocation()));
}
