#pragma once

#include "zqFilter.h"
#include "zqProperty.h"

/// Spreads the colours sideways, like a prism.
class FilterDiffract : public zqFilter
{
    Q_OBJECT
    /// Of the spread, in turns.
    ZQ_RANGE_PROPERTY(float, angle, 0, 0, 1)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Diffract"); }
};
