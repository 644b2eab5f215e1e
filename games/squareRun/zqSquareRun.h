#pragma once

#include "zqAbstractGame.h"

/// "Vizerovoze Veze": a square runs by itself, and Up makes it jump over gaps and spikes.
class zqSquareRun : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqSquareRun(QObject* parent = nullptr);
};
