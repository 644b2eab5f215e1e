#pragma once

#include "zqLuaGameVisualizer.h"

/// A ship among ghosts that fly as it flew before. The script holds the rules.
class zqFifteenCoinsVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqFifteenCoinsVisualizer()
        : zqLuaGameVisualizer("FifteenCoins", "fifteenCoins", "zqFifteenCoinsVisualizer.lua")
    {
    }
};
