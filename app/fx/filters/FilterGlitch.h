#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Pulses in size with the beat, deeper the brighter the picture.
class FilterGlitch : public zqMusicFilter
{
    Q_OBJECT
    /// How deep the pulse goes.
    ZQ_RANGE_PROPERTY(float, roundness, 0.5f, 0.25f, 0.75f)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Glitch"); }
    bool isMusicAware() const override { return true; }
};
