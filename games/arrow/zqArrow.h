#pragma once

#include "zqAbstractGame.h"

/// "Arrow": Left and Right steer an arrow up a winding corridor.
class zqArrow : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqArrow(QObject* parent = nullptr);
};
