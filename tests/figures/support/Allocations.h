#pragma once

#include "Stage.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <new>

/// Counts what the test's thread allocates. For one source file of a program.
static thread_local long s_allocations = 0;

void* operator new(size_t size)
{
    ++s_allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept
{
    std::free(memory);
}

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
