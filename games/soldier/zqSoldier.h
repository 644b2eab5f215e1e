#pragma once

#include "zqAbstractGame.h"

/// "ZQ Force": a soldier walks up a battlefield that rolls towards him, through four maps.
class zqSoldier : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqSoldier(QObject* parent);
};
