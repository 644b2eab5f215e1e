#pragma once

#include "zqLuaGameVisualizer.h"

/// A square that runs through a long map and jumps in its rhythm. The script holds the rules.
class zqSquareRunVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqSquareRunVisualizer()
        : zqLuaGameVisualizer("SquareRun", "squareRun", "zqSquareRunVisualizer.lua")
    {
    }
};
