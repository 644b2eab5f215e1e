#pragma once

#include "zqFilterProcessor.h"
#include "zqProperty.h"

/// Doses the effects: blends every point between what came in and what they made of it.
class zqFxProcessor : public zqFilterProcessor
{
    Q_OBJECT
    /// 0 leaves the picture as it is, 1 is the full effect.
    ZQ_RANGE_PROPERTY(float, intensity, 1, 0, 1)
public:
    using zqFilterProcessor::zqFilterProcessor;

    void processFilter(zqFilter* filter, zqVertex& point) override;
};
