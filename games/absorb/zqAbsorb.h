#pragma once

#include "zqAbstractGame.h"

/// "Absorb": a cell eats what is smaller, keeps away from what is bigger, and grows from a speck to a giant.
class zqAbsorb : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqAbsorb(QObject* parent = nullptr);
};
