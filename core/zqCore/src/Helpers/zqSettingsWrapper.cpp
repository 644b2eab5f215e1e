#include "zqSettingsWrapper.h"

#include "zqGatheredSettings.h"
#include "zqStoredPath.h"
#include "zqThreadRules.h"

#include <QFile>
#include <QStandardPaths>

/// Tools and tests run without a core; their settings lie where the core's would.
static QString storageDir()
{
    const QString folder = zqStoredPath::storageDir();
    return folder.isEmpty() ? QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) + '/' : folder;
}

zqSettingsWrapper* zqSettingsWrapper::instance()
{
    mainThreadOnly(Q_FUNC_INFO);
    static zqSettingsWrapper wrapper;
    return &wrapper;
}

/// Power and safety zones must not be lost with the file: an empty one counts as damaged, and its copy is read.
static QString settingsPath()
{
    const QString path = storageDir() + "config.ini";
    if (!QFile::exists(path) && QFile::exists(path + ".bak"))
        (void)QFile(path).open(QIODevice::Append);
    return path;
}

zqSettingsWrapper::zqSettingsWrapper()
    : m_settings(std::make_unique<zqGatheredSettings>(settingsPath()))
{
}

bool zqSettingsWrapper::sync()
{
    return m_settings->save();
}
