#pragma once

#include "zqRect.h"

#include <algorithm>
#include <vector>

/// How far a body gets on its way through walls: across first, then up or down, each until it touches one.
zqVec2 slide(const zqRect& body, zqVec2 way, const std::vector<zqRect>& walls);

/// The first thing that isn't `dead` and passes a test; null without one.
template <class Thing, class Test> Thing* findAlive(std::vector<Thing>& things, Test test)
{
    const auto found
        = std::find_if(things.begin(), things.end(), [&](Thing& thing) { return !thing.dead && test(thing); });
    return found == things.end() ? nullptr : &*found;
}

template <class Thing> void removeDead(std::vector<Thing>& things)
{
    things.erase(
        std::remove_if(things.begin(), things.end(), [](const Thing& thing) { return thing.dead; }), things.end());
}
