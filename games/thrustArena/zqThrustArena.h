#pragma once

#include "zqAbstractGame.h"

/// "Zivave Deder": three lives in an arena whose enemies change with every score of kills.
class zqThrustArena : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqThrustArena(QObject* parent);
};
