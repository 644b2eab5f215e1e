#pragma once

#include <cmath>
#include <cstddef>
#include <vector>

/// Curves through points of any kind that adds up and scales: places, colours.
namespace zqTavrin {

/// On the way from b to c, t from 0 to 1; a and d are their neighbours.
template <class T> T catmullRom(const T& a, const T& b, const T& c, const T& d, float t)
{
    const float t2 = t * t;
    const float t3 = t2 * t;
    return a * (-0.5f * t3 + t2 - 0.5f * t) + b * (1.5f * t3 - 2.5f * t2 + 1) + c * (-1.5f * t3 + 2 * t2 + 0.5f * t)
        + d * (0.5f * t3 - 0.5f * t2);
}

/// A place on the closed curve through at least one point; 0 and 1 are the first point, other turns go on round.
template <class T> T pointOnRing(const std::vector<T>& points, float turns)
{
    const size_t count = points.size();
    const float place = (turns - std::floor(turns)) * float(count);
    const size_t i = size_t(place) % count;
    return catmullRom(points[(i + count - 1) % count], points[i], points[(i + 1) % count], points[(i + 2) % count],
        place - std::floor(place));
}

} // namespace zqTavrin
