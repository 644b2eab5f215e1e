#pragma once

#include "zqAbstractGame.h"

/// "Zurazizuv": a ship among rocks that split, and a saucer that hunts it.
class zqAsteroidField : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqAsteroidField(QObject* parent);
};
