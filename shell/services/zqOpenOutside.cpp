#include "zqOpenOutside.h"

#include "zqNotificationManager.h"

#include <QDesktopServices>
#include <QUrl>

void openOutside(const QUrl& address)
{
    if (QDesktopServices::openUrl(address))
        return;
    const bool isMail = address.scheme() == "mailto";
    zqNotificationManager::showToast(
        zqNotificationManager::tr("This computer has no program that opens\n%1")
            .arg(isMail ? address.path() : address.toDisplayString(QUrl::PreferLocalFile)));
}
