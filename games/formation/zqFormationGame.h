#pragma once

#include "zqAbstractGame.h"

/// "Formation": enemies pour in along curves, line up, dive at the ship and steal it with a beam.
class zqFormationGame : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqFormationGame(QObject* parent);
};
