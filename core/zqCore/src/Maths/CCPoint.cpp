#include "CCPoint.h"

#include <algorithm>
#include <cmath>

const CCPoint CCPoint::ZERO;

float ccpLength(const CCPoint& p)
{
    return std::sqrt(p.x * p.x + p.y * p.y);
}

CCPoint ccpNormalize(const CCPoint& p)
{
    const float length = ccpLength(p);
    return length > 0 ? CCPoint(p.x / length, p.y / length) : CCPoint();
}

float ccpToAngle(const CCPoint& p)
{
    return std::atan2(p.y, p.x);
}

float clampf(float value, float a, float b)
{
    const float low = std::min(a, b);
    const float high = std::max(a, b);
    return value > low ? std::min(value, high) : low; // a non-number gives the lower bound
}
