#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Jumps to other hues at strong moments of the music.
class FilterColorShimmer2 : public zqMusicFilter
{
    Q_OBJECT
    /// How far the hues jump.
    ZQ_RANGE_PROPERTY(float, colors, 1, 0.5f, 2)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Shimmer B"); }
    bool isMusicAware() const override { return true; }
};
