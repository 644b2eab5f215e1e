#pragma once

#include "zqAbstractGame.h"

/// "Durazi-Zezu": a cannon shoots bubbles at those that hang above it; groups of one colour pop, and what hung on them
/// falls.
class zqBubbleShoot : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqBubbleShoot(QObject* parent);
};
