#pragma once

#include "zqAbstractGame.h"

/// "Ravu Vuri": a tank against waves of others in a maze, and what dashes in from outside.
class zqTankDuel : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqTankDuel(QObject* parent);
};
