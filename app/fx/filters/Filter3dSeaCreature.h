#pragma once

#include "zqMusicFilter.h"

/// The bell of a jellyfish that pulses and drifts.
class Filter3dSeaCreature : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("3D Jellyfish"); }
};
