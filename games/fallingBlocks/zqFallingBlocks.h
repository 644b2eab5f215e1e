#pragma once

#include "zqAbstractGame.h"

/// "Zariravov A": eleven pieces of one to five cells, which slip back inside the walls when they turn.
class zqFallingBlocks : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqFallingBlocks(QObject* parent);
};

/// "Zariravov B": seven pieces of four cells, the next one beside the field; it begins anew by itself.
class zqOldFallingBlocks : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqOldFallingBlocks(QObject* parent);
};
