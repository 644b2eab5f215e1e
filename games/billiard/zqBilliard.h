#pragma once

#include "zqAbstractGame.h"

/// "Billiard": a cue, its ball, and six more that have to go into the pockets.
class zqBilliard : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqBilliard(QObject* parent);
};
