#include "zqTools.h"

#include <QCoreApplication>
#include <QDebug>
#include <QDir>
#include <QFileInfo>
#include <QStandardPaths>

QString zqTools::storageLocation()
{
    const QStringList locations = QStandardPaths::standardLocations(QStandardPaths::AppDataLocation);
    if (!locations.isEmpty())
        return QDir(locations.first()).absolutePath(); // as listings name what lies there
    qWarning() << "Can't locate QStandardPaths::AppDataLocation. Use app dir";
    return QCoreApplication::applicationDirPath();
}

QString zqTools::resourceDir()
{
    return QDir::cleanPath(QCoreApplication::applicationDirPath() + "/../Resources");
}

bool zqTools::isStored(const QString& path)
{
    const QString storage = QFileInfo(storageLocation()).canonicalFilePath();
    return !storage.isEmpty() && QFileInfo(path).canonicalFilePath().startsWith(storage + '/');
}

bool zqTools::removeFolder(const QString& path)
{
    return isStored(path) && QDir(path).removeRecursively();
}
