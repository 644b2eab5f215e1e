#pragma once

#include "FilterStencil5.h"

/// Two opposite wedges of a new colour open on the beat, then close.
class FilterColorSweepA : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Color Sweep A"); }
    bool isMusicAware() const override { return true; }
};

/// Quarters take turns to sweep in a new colour.
class FilterColorSweepB : public FilterStencil5
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Color Sweep B"); }
    bool isMusicAware() const override { return true; }
};
