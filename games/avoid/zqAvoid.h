#pragma once

#include "zqLuaGame.h"

/// "Avoid": Left and Right choose the diagonal on which a line climbs past obstacles.
class zqAvoid : public zqLuaGame
{
    Q_OBJECT
public:
    explicit zqAvoid(QObject* parent = nullptr);
};
