#pragma once

#include "zqSettingsWrapper.h"

/// The settings file that a test and the code under test share.
inline QSettings& settings()
{
    return *appSettings();
}

/// A first member of this kind gives each test an empty settings file.
struct FreshSettings
{
    FreshSettings() { settings().clear(); }
};
