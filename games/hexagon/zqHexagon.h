#pragma once

#include "zqAbstractGame.h"

/// "Polygon": polygons close in on a dot, which has to stand where a wall is missing.
class zqHexagon : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqHexagon(QObject* parent);

private:
    static std::vector<zqGameKey> keys(zqHexagon* game);
    /// Begins anew, also with as many walls as before.
    void begin(int levelIndex);
};
