#pragma once

#include "zqAbstractGame.h"

/// "Serpent A": a snake that eats, grows, and must not bite itself.
class zqOldSnake : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqOldSnake(QObject* parent);
};
