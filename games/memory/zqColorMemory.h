#pragma once

#include "zqAbstractGame.h"

/// "Memory": repeat the colours that light up, one more each round.
class zqColorMemory : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqColorMemory(QObject* parent);
};
