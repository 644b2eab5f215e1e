#pragma once

#include "zqAbstractGame.h"

/// "Redoraz Uvave": a chase along a road that sways and narrows, as long as it goes well or against the clock.
class zqRoadChase : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqRoadChase(QObject* parent);
};
