#pragma once

#include "zqLuaGameVisualizer.h"

/// A ball that bounces to the beat and dodges what flies in. The script holds the rules.
class zqBingBongVisualizer : public zqLuaGameVisualizer
{
    Q_OBJECT
public:
    zqBingBongVisualizer()
        : zqLuaGameVisualizer("BingBong", "bingBong", "zqBingBongVisualizer.lua")
    {
    }

    /// Pushed up, it brakes as Space does.
    void moveY(double value) override { pushKey(Qt::Key_Space, value > StickMiddle); }
};
