#pragma once

#include "zqAbstractGame.h"

/// "Vezizazi Rodaze": every ten seconds one more ship joins, which repeats what the player did in them.
class zqStarShip : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqStarShip(QObject* parent);
};
