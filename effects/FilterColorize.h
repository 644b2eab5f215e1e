#pragma once

#include "zqFilter.h"
#include "zqProperty.h"

/// Colours the beam by a wheel around the middle. Writes no member: several threads may share one.
class FilterColorize : public zqFilter
{
    Q_OBJECT
    /// Of the wheel, in turns.
    ZQ_RANGE_PROPERTY(float, rotation, 0, 0, 1)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Colorize Wheel"); }
};
