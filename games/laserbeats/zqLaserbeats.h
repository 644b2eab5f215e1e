#pragma once

#include "zqAbstractGame.h"

/// "Laserbeats": notes come along a rail with the music, and the player hits them on the beat.
class zqLaserbeats : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqLaserbeats(QObject* parent);

private:
    static std::vector<zqGameKey> keys(zqLaserbeats* game);
};
