#pragma once

#include "zqMusicFilter.h"

/// Winds the picture from the middle outwards after each beat.
class FilterSpiral : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Spiral"); }
    bool isMusicAware() const override { return true; }
};
