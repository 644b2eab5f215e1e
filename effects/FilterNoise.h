#pragma once

#include "zqFilter.h"
#include "zqNoiseField.h"
#include "zqPointCounter.h"
#include "zqProperty.h"

/// Pushes and shades the points by two slowly drifting fields.
class FilterNoise : public zqFilter
{
    Q_OBJECT
    /// Of the drift.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2.5f)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Noise"); }

private:
    zqNoiseField m_fieldX{7, 6, 0.051f, true, 2};
    zqNoiseField m_fieldY{6, 7, 0.051f, true, 2};
    zqPointCounter m_stepCounter{334};
};
