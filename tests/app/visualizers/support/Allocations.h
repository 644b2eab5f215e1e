#pragma once

#include "Stage.h"
#include "zqSoundData.h"

#include <cstdlib>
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

/// What the visualizer on show allocates for a sound block and a frame, once it has made room for them.
static long allocationsInAFrame(Stage& stage, zqVisualizer& visualizer)
{
    zqSoundData sound;
    long count = 0;
    for (int frame = 0; frame < 2; ++frame) {
        const long before = s_allocations;
        visualizer.onUpdate(&sound, 1.0f / 60);
        visualizer.draw();
        count = s_allocations - before;
        stage.core->task()->renderer()->discardFrame();
    }
    return count;
}
