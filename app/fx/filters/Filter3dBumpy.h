#pragma once

#include "zqMusicFilter.h"

/// A carpet that flies over hills.
class Filter3dBumpy : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("3D Magic Carpet"); }
    bool isMusicAware() const override { return true; }
};
