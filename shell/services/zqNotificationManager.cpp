#include "zqNotificationManager.h"

#include "zqService.h"

void zqNotificationManager::showToast(const QString& message)
{
    if (auto* notifications = findService<zqNotificationManager>())
        notifications->showMessage(message);
}
