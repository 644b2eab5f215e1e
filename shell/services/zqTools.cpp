#include "zqTools.h"

#include <QCoreApplication>
#include <QDebug>
#include <QDir>
#include <QStandardPaths>

QString zqTools::storageLocation()
{
    const QStringList locations = QStandardPaths::standardLocations(QStandardPaths::AppDataLocation);
    if (!locations.isEmpty())
        return locations.first();
    qWarning() << "Can't locate QStandardPaths::AppDataLocation. Use app dir";
    return QCoreApplication::applicationDirPath();
}

QString zqTools::resourceDir()
{
    return QDir::cleanPath(QCoreApplication::applicationDirPath() + "/../Resources");
}
