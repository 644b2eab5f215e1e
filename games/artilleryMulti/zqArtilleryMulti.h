#pragma once

#include "zqAbstractGame.h"

/// "Rara Ridi-Zuza 2": a duel of two cannons over a hill. The other one comes nearer with every shot.
class zqArtilleryMulti : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqArtilleryMulti(QObject* parent);
};
