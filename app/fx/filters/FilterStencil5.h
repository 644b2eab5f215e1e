#pragma once

#include "zqMusicFilter.h"

/// Base of the effects that mix two versions of each point by its place: one for inside a shape, one for outside.
class FilterStencil5 : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
};
