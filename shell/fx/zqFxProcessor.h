#pragma once

#include "zqFilterProcessor.h"
#include "zqProperty.h"

#include <atomic>

/// Doses the effects: blends every point between what came in and what they made of it.
class zqFxProcessor : public zqFilterProcessor
{
    Q_OBJECT
    /// 0 leaves the picture as it is, 1 is the full effect.
    ZQ_RANGE_PROPERTY(float, intensity, 1, 0, 1)
public:
    explicit zqFxProcessor(QObject* parent = nullptr);

    void processFilter(zqFilter* filter, zqVertex& point) override;

private:
    std::atomic<float> m_dose{1}; ///< the intensity, for the thread that draws
};
