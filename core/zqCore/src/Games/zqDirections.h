#pragma once

#include "zqVec2.h"

#include <algorithm>

// Ways and angles, as games reckon with them. Angles are radians, counter-clockwise from the right.

inline zqVec2 polar(float angle, float length = 1)
{
    return zqVec2(std::cos(angle), std::sin(angle)) * length;
}

constexpr float dot(const zqVec2& a, const zqVec2& b)
{
    return a.x * b.x + a.y * b.y;
}

/// Above 0 when b points to the left of a.
constexpr float cross(const zqVec2& a, const zqVec2& b)
{
    return a.x * b.y - a.y * b.x;
}

constexpr zqVec2 leftOf(const zqVec2& way)
{
    return {-way.y, way.x};
}

/// How near a place lies to the line between two others.
inline float distanceToLine(const zqVec2& place, const zqVec2& from, const zqVec2& to)
{
    const zqVec2 way = to - from;
    const float square = dot(way, way);
    const float part = square > 0 ? dot(place - from, way) / square : 0;
    return place.distance(from + way * std::clamp(part, 0.0f, 1.0f));
}
