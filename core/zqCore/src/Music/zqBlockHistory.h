#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

class zqSoundData;

/// Small tools of the analysers that look back over the recent sound blocks. A window is an array with one value a
/// block, the newest last.

/// Moves every value one block into the past. The newest slot keeps its value: write it before the move to let the
/// newest block count twice, after the move to let it count once.
template <typename T, std::size_t N> void ageWindow(std::array<T, N>& window)
{
    std::copy(window.begin() + 1, window.end(), window.begin());
}

/// Puts a value before the newest first `length` values of a window that has the newest first; the oldest drops out.
template <typename T, std::size_t N> void pushNewest(std::array<T, N>& window, const T& value, std::size_t length = N)
{
    std::copy_backward(window.begin(), window.begin() + length - 1, window.begin() + length);
    window[0] = value;
}

/// The mean of both channels' peaks; a full-scale block gives 1000.
float blockLevel(const zqSoundData& soundData);

/// Counts the first blocks of an analyser that must fill its windows before it decides anything.
struct zqWarmUp
{
    int blocks = 0;
    bool done = false;

    /// One block; true from the block after `length` blocks on.
    bool step(int length)
    {
        if (!done && blocks++ >= length)
            done = true;
        return done;
    }
};
