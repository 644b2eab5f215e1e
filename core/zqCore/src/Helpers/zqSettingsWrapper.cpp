#include "zqSettingsWrapper.h"

#include "zqCore.h"
#include "zqGatheredSettings.h"
#include "zqThreadRules.h"

#include <QStandardPaths>

/// Tools and tests run without a core; their settings lie where the core's would.
static QString storageDir()
{
    const zqCore* core = zqCore::instance();
    return core ? core->storageDir() : QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
}

zqSettingsWrapper* zqSettingsWrapper::instance()
{
    mainThreadOnly(Q_FUNC_INFO);
    static zqSettingsWrapper wrapper;
    return &wrapper;
}

zqSettingsWrapper::zqSettingsWrapper()
    : m_settings(std::make_unique<zqGatheredSettings>(storageDir() + "/config.ini"))
{
}

void zqSettingsWrapper::sync()
{
    m_settings->save();
}
