#pragma once

#include "zqFilter.h"
#include "zqProperty.h"

/// Darkens the picture towards its edges.
class FilterVignette : public zqFilter
{
    Q_OBJECT
    /// Of the dark border, from the edge inwards.
    ZQ_RANGE_PROPERTY(float, width, 1, 0, 1)
    ZQ_RANGE_PROPERTY(float, darkness, 0, 0, 1)
    ZQ_PROPERTY(bool, enableX, true)
    ZQ_PROPERTY(bool, enableY, true)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Vignette"); }
};
