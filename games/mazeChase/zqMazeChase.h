#pragma once

#include "zqAbstractGame.h"

/// "Daradaro A": three mazes with traps; a power dot protects for a while.
class zqMazeChase : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqMazeChase(QObject* parent);
};

/// "Daradaro B": a cellar whose power dots turn the hunt round.
class zqOldMazeChase : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqOldMazeChase(QObject* parent);
};
