#pragma once

#include "zqAbstractGame.h"

/// "Zozid Ozev": a bird flaps through gaps between pipes.
class zqBirdFlight : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqBirdFlight(QObject* parent);
};
