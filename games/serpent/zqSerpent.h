#pragma once

#include "zqAbstractGame.h"

/// "Serpent B": a snake hunts through dark mazes and sees what lies in plain sight.
class zqSerpent : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqSerpent(QObject* parent);
};
