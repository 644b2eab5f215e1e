#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Every beat is a white ring that spreads from the middle.
class FilterBeatRing : public zqMusicFilter
{
    Q_OBJECT
    /// Of the rings.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Beat Ring"); }
};
