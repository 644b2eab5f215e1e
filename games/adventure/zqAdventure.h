#pragma once

#include "zqAbstractGame.h"

/// "Corvane Dungeon": a hero looks for a princess in the dark and leads her out, level after level.
class zqAdventure : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqAdventure(QObject* parent);
};
