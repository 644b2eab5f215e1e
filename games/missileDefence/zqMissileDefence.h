#pragma once

#include "zqAbstractGame.h"

/// "Zeriv Edorozi A": cities and silos under a rain of missiles, and blasts that set off each other.
class zqMissileDefence : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqMissileDefence(QObject* parent);
};
