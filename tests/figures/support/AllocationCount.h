#pragma once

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
