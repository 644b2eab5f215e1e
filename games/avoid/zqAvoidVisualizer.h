#pragma once

#include "zqLuaGameVisualizer.h"

/// A line that climbs between two walls and dodges what comes down. The script holds the rules.
class zqAvoidVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqAvoidVisualizer()
        : zqLuaGameVisualizer("Avoid", "avoid", "zqAvoidVisualizer.lua")
    {
    }
};
