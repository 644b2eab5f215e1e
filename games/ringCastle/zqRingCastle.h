#pragma once

#include "zqAbstractGame.h"

/// "Castle": whoever attacks it and is hit becomes a stone of its walls, and a closed wall can be thrown.
class zqRingCastle : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqRingCastle(QObject* parent);
};
