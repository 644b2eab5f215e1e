#pragma once

#include "zqAbstractGame.h"

/// "Vorud Eru": a ball plays a tune on its way down through the pegs; all red ones have to be hit.
class zqPegs : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqPegs(QObject* parent);
};
