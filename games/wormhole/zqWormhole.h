#pragma once

#include "zqAbstractGame.h"

/// "Geosphere": a ship in a tube that changes its shape, and a sphere of wire that closes the tube's end.
class zqWormhole : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqWormhole(QObject* parent);
};
