#pragma once

#include "zqAbstractGame.h"

/// "Rezavedar": neighbours change places, and three or more jewels of a kind burst.
class zqJewels : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqJewels(QObject* parent);
};
