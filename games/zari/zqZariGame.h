#pragma once

#include "zqAbstractGame.h"

/// "Zari": down through thirteen caves, with a bomb where there is no way.
class zqZariGame : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqZariGame(QObject* parent);
};
