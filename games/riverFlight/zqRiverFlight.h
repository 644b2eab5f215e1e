#pragma once

#include "zqAbstractGame.h"

/// "Daruz Ozadi": up a river between its banks, from one fuel tank to the next.
class zqRiverFlight : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqRiverFlight(QObject* parent);
};
