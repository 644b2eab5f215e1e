#pragma once

#include <cstddef>
#include <vector>

/// Sound for two loudspeakers, 44100 samples a second.
struct Stereo
{
    std::vector<float> left;
    std::vector<float> right;

    explicit Stereo(size_t samples = 0)
        : left(samples)
        , right(samples)
    {
    }
    size_t size() const { return left.size(); }
    void reserve(size_t samples)
    {
        left.reserve(samples);
        right.reserve(samples);
    }
    void push(float l, float r)
    {
        left.push_back(l);
        right.push_back(r);
    }
};
