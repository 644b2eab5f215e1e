#pragma once

#include "zqAbstractGame.h"

/// "Moonlander": a soft landing on the green pad, before the fuel runs out.
class zqMoonLander : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqMoonLander(QObject* parent);
};
