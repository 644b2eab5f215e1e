#pragma once

#include "zqMovingFilter.h"

/// Base of the effects that treat the points inside a moving shape unlike those outside.
class FilterStencil5 : public zqMovingFilter
{
protected:
    void apply(zqVertex& point) final;

    virtual bool isInside(float x, float y) const = 0;
    virtual void onInside(zqVertex& point) const = 0;
    virtual void onOutside(zqVertex& point) const = 0;
};
