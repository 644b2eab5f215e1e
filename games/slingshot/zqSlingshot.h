#pragma once

#include "zqAbstractGame.h"

/// "Dedar Ereviz": a slingshot brings down towers, and whoever sits in them.
class zqSlingshot : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqSlingshot(QObject* parent);
};
