#pragma once

#include "AllocationCount.h"
#include "Stage.h"
#include "zqSoundData.h"

#include <algorithm>
#include <limits>

/// What the visualizer on show allocates for every sound block and frame. A frame that is larger than all before it
/// may make room for itself once.
static long allocationsInAFrame(Stage& stage, zqVisualizer& visualizer)
{
    zqSoundData sound;
    long least = std::numeric_limits<long>::max();
    for (int frame = 0; frame < 6; ++frame) {
        const long before = s_allocations;
        visualizer.onUpdate(&sound, 1.0f / 60);
        visualizer.draw();
        least = std::min(least, s_allocations - before);
        stage.core->task()->renderer()->discardFrame();
    }
    return least;
}
