#pragma once

#include "zqAbstractGame.h"

/// "Zevozar B": a ball breaks a crystal of triangles; Left and Right move the bat below it.
class zqLuaBricks : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqLuaBricks(QObject* parent = nullptr);
};
