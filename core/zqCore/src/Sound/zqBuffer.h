#pragma once

#include <vector>

template <class T> using zqBuffer = std::vector<T>;

/// A stereo signal: one buffer a channel, both with `frames` samples.
template <class T> struct zqAudioBuffer
{
    explicit zqAudioBuffer(unsigned count)
        : frames(count)
        , left(count)
        , right(count)
    {
    }

    unsigned frames;
    zqBuffer<T> left;
    zqBuffer<T> right;
};
