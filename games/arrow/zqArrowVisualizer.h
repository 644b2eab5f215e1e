#pragma once

#include "zqLuaGameVisualizer.h"

/// An arrow that rushes up a corridor and drags a growing tail. The script holds the rules.
class zqArrowVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqArrowVisualizer()
        : zqLuaGameVisualizer("Arrow", "arrow", "zqArrowVisualizer.lua")
    {
    }
};
