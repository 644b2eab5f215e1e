#pragma once

#include "zqFilter.h"
#include "zqNoiseField.h"
#include "zqProperty.h"

/// Pushes and shades the points by two slowly drifting fields. Owners may change the settings and the fields.
class FilterNoise : public zqFilter
{
    Q_OBJECT
    /// Of the drift.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2.5f)
public:
    /// @param amount of the push, laser units
    FilterNoise(float amount, bool moveX, bool moveY, bool shade, bool selfUpdate)
        : amount(amount)
        , moveX(moveX)
        , moveY(moveY)
        , shade(shade)
        , selfUpdate(selfUpdate)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return tr("Noise"); }

    float amount;
    bool moveX;
    bool moveY;
    bool shade;
    bool selfUpdate;
    zqNoiseField fieldX{7, 6, 0.051f, true, 2};
    zqNoiseField fieldY{6, 7, 0.051f, true, 2};
};
