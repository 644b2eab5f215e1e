#include "CCPoint.h"

#include <algorithm>

float clampf(float value, float a, float b)
{
    const float low = std::min(a, b);
    const float high = std::max(a, b);
    return value > low ? std::min(value, high) : low; // a non-number gives the lower bound
}
