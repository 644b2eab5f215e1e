#pragma once

#include "zqAbstractGame.h"

/// "Zode Vavive": past rolling barrels and flames up to a star, eleven times.
class zqBarrelClimb : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqBarrelClimb(QObject* parent);
};
