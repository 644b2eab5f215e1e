#pragma once

#include "zqLuaGameVisualizer.h"

/// A ball that breaks a turning crystal. The script holds the rules.
class zqLuaBricksVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqLuaBricksVisualizer()
        : zqLuaGameVisualizer("Bricks", "bricks", "zqLuaBricksVisualizer.lua")
    {
    }
};
