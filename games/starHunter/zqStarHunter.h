#pragma once

#include "zqAbstractGame.h"

/// "Zovu Vudedu": hits become stars, and the line that joins them catches whole swarms.
class zqStarHunter : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqStarHunter(QObject* parent);
};
