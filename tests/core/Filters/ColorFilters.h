#pragma once

#include "FilterColorAcid.h"
#include "FilterColorAura.h"
#include "FilterColorBlobs.h"
#include "FilterColorFreq.h"
#include "FilterColorGlass.h"
#include "FilterColorLava.h"
#include "FilterColorPanels.h"
#include "FilterColorRainbeam.h"
#include "FilterColorScroll.h"
#include "FilterColorVolt.h"
#include "zqFilterColorDrop.h"
#include "zqFilterColorFade.h"
#include "zqFilterColorLift.h"
#include "zqShimmerFilter.h"

#include <memory>
#include <vector>

using Filters = std::vector<std::unique_ptr<zqFilter>>;

/// Every colour filter in every variant.
inline Filters allColorFilters()
{
    Filters filters;
    const auto add = [&](auto* filter) {
        filters.emplace_back(filter);
    };
    for (const bool b : {false, true}) {
        add(new FilterColorAura(b));
        add(new FilterColorAcid(b));
        add(new FilterColorLava(b));
        add(new FilterColorGlass(b));
        add(new FilterColorPanels(b));
        add(new FilterColorVolt(b));
    }
    for (const int kind : {0, 1, 2}) {
        add(new FilterColorBlobs(kind));
        add(new FilterColorFreq(kind));
        add(new FilterColorScroll(kind));
    }
    add(new FilterColorRainbeam(0));
    add(new zqFilterColorDrop());
    add(new zqFilterColorFade(true));
    add(new zqFilterColorLift());
    add(new zqShimmerFilter());
    return filters;
}
