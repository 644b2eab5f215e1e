#pragma once

#include "zqAbstractGame.h"

/// "Lock": a pointer circles in a padlock; Space picks it when the pointer is on the dot.
class zqLock : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqLock(QObject* parent = nullptr);
};
