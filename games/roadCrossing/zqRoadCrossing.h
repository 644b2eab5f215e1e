#pragma once

#include "zqAbstractGame.h"

/// "Dozid Azoz": a frog hops through traffic and over a river, in the only light of the night.
class zqRoadCrossing : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqRoadCrossing(QObject* parent);
};
