#pragma once

#include "zqAbstractGame.h"

/// "Fifteen Coins": Left and Right turn a ship that collects coins and flees from its own past.
class zqFifteenCoins : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqFifteenCoins(QObject* parent = nullptr);
};
