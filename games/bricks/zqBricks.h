#pragma once

#include "zqAbstractGame.h"

/// "Zevozar A": a bat returns a ball that knocks bricks out of a wall.
class zqBricks : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqBricks(QObject* parent);
};
