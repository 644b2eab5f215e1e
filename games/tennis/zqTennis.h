#pragma once

#include "zqAbstractGame.h"

/// "Tennis": two paddles and a ball; the right one is played by the computer.
class zqTennis : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqTennis(QObject* parent);
};
