#pragma once

#include "zqAbstractGame.h"

/// "Vada Diri": a ball bounces between two stops by itself; Space slows it down, to let pass what flies in.
class zqBingBong : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqBingBong(QObject* parent = nullptr);
};
