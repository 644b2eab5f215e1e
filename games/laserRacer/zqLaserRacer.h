#pragma once

#include "zqAbstractGame.h"

/// "Dovar Evero": races on a rainbow road that is new each time.
class zqLaserRacer : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqLaserRacer(QObject* parent);
};
