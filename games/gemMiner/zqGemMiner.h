#pragma once

#include "zqAbstractGame.h"

/// "DEZ Udavo": a minute among gems and mines, in a world that swings round the ship.
class zqGemMiner : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqGemMiner(QObject* parent);
};
