#pragma once

#include <algorithm>

/// Brings a value nearer to one that jumps: most of the way in `time`. Both in seconds.
inline void follow(float& value, float target, float seconds, float time)
{
    value += (target - value) * std::min(1.0f, seconds / time);
}
