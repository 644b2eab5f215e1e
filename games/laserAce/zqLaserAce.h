#pragma once

#include "zqAbstractGame.h"

/// "Zudid Ozo": an air battle against squadrons, bombers and their shots, through seven levels that grow.
class zqLaserAce : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqLaserAce(QObject* parent);
};
