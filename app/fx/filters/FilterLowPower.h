#pragma once

#include "zqFilter.h"

/// Dims the beam by a fixed factor. No effect of its own: content uses it.
class FilterLowPower : public zqFilter
{
public:
    void process(zqVertex& point) override;

    float factor = 1;
};
