#pragma once

#include "zqAbstractGame.h"

/// "Arena": only a shot that has bounced off the fence hurts.
class zqArena : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqArena(QObject* parent);
};
