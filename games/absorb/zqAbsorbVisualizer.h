#pragma once

#include "zqLuaGameVisualizer.h"

/// Cells that hunt, flee and eat each other. The script holds the rules.
class zqAbsorbVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqAbsorbVisualizer()
        : zqLuaGameVisualizer("Absorb", "absorb", "zqAbsorbVisualizer.lua")
    {
    }
};
