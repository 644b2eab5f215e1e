#pragma once

#include "zqAbstractGame.h"

/// "Stacker": rows of blocks slide to and fro, and a press lays one on the tower.
class zqStacker : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqStacker(QObject* parent);
};
