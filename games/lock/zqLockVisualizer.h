#pragma once

#include "zqLuaGameVisualizer.h"

/// A padlock to pick, level after level. The script holds the rules.
class zqLockVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqLockVisualizer()
        : zqLuaGameVisualizer("Lock", "lock", "zqLockVisualizer.lua")
    {
    }
};
