#pragma once

#include "zqAbstractGame.h"

/// "Dezare Zadurer": a cannon whose shots keep its turn, and so draw a flower.
class zqSpiralFighterGame : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqSpiralFighterGame(QObject* parent);
};
