#pragma once

#include "zqAbstractGame.h"

/// "Avoid": Left and Right choose the diagonal on which a line climbs past obstacles.
class zqAvoid : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqAvoid(QObject* parent = nullptr);
};
