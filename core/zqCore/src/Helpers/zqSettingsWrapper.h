#pragma once

#include "zqGatheredSettings.h"

#include <memory>

/// Holder of the settings file "config.ini" in the storage folder. Writes gather for a moment before they reach
/// the disk; a program that is killed loses at most those.
class zqSettingsWrapper
{
public:
    /// Created on first use; set the storage folder before.
    static zqSettingsWrapper* instance();

    QSettings* settings() const { return m_settings.get(); }
    /// Writes what is pending, now; false when that fails.
    bool sync();

private:
    zqSettingsWrapper();

    std::unique_ptr<zqGatheredSettings> m_settings;
};

/// The program's settings.
inline QSettings* appSettings()
{
    return zqSettingsWrapper::instance()->settings();
}
