#pragma once

#include "zqMusicFilter.h"

/// Turns the picture about its upright axis with the beat, there and back with a rest between.
class Filter3dSpin : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("3D Spin"); }
    bool isMusicAware() const override { return true; }
};
