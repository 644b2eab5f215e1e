#include "zqNotificationManager.h"

#include "zqAppCore.h"
#include "zqService.h"

void zqNotificationManager::showToast(const QString& message)
{
    if (auto* notifications = findService(&zqAppCore::notificationManager))
        notifications->showMessage(message);
}
