#pragma once

#include "zqAbstractGame.h"

/// "Ruzurev": a ship shoots its way through gates that close a tube like the iris of an eye.
class zqTubeShooter : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqTubeShooter(QObject* parent);
};
