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

    /// A push that comes slowly would miss the rhythm: only a key or a button jumps.
    void moveX(double) override { }
    void moveY(double) override { }
};
