#pragma once

#include "zqAbstractGame.h"

/// "Tunnel Jumper": a runner in a tube full of holes, who jumps to the wall opposite.
class zqTunnelJumper : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqTunnelJumper(QObject* parent);
};
