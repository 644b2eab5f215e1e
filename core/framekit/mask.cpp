#include "framekit.h"

#include <algorithm>

namespace framekit {
namespace {

using Polygon = std::vector<Point>;

/// Calls visit(a, b) for every edge, the closing one included.
template <typename Visit> void forEachEdge(const Polygon& polygon, Visit visit)
{
    for (size_t i = 0, last = polygon.size() - 1; i < polygon.size(); last = i++)
        visit(polygon[last], polygon[i]);
}

bool isInside(const Polygon& polygon, float x, float y)
{
    bool inside = false;
    forEachEdge(polygon, [&](const Point& a, const Point& b) {
        if ((a.y > y) != (b.y > y) && x < (b.x - a.x) * (y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    });
    return inside;
}

/// Where the line meets the border, as ascending fractions of the line that end with 1.
std::vector<float> borderCrossings(const Polygon& polygon, const Point& from, const Point& to)
{
    std::vector<float> crossings;
    const float dx = to.x - from.x;
    const float dy = to.y - from.y;
    forEachEdge(polygon, [&](const Point& a, const Point& b) {
        const float ex = b.x - a.x;
        const float ey = b.y - a.y;
        const float cross = dx * ey - dy * ex;
        if (cross == 0)
            return;
        const float along = ((a.x - from.x) * ey - (a.y - from.y) * ex) / cross;
        const float onEdge = ((a.x - from.x) * dy - (a.y - from.y) * dx) / cross;
        if (along > 0 && along < 1 && onEdge >= 0 && onEdge <= 1)
            crossings.push_back(along);
    });
    std::sort(crossings.begin(), crossings.end());
    crossings.push_back(1);
    return crossings;
}
} // namespace

void mask(Frame& frame, const Polygon& polygon, bool keepInside)
{
    if (polygon.size() < 3 || frame.points.empty())
        return;
    const auto masked = [&](Point point, float x, float y) {
        if (isInside(polygon, x, y) != keepInside)
            point.intensity = 0;
        return point;
    };

    const Point& first = frame.points.front();
    std::vector<Point> result{masked(first, first.x, first.y)};
    for (size_t i = 1; i < frame.points.size(); ++i) {
        const Point& from = frame.points[i - 1];
        const Point& to = frame.points[i];
        float begin = 0;
        for (const float end : borderCrossings(polygon, from, to)) {
            // The middle of a piece tells on which side all of it lies.
            const float middle = (begin + end) / 2;
            Point point = masked(to, from.x + (to.x - from.x) * middle, from.y + (to.y - from.y) * middle);
            point.x = from.x + (to.x - from.x) * end;
            point.y = from.y + (to.y - from.y) * end;
            result.push_back(point);
            begin = end;
        }
    }
    frame.points = std::move(result);
}
} // namespace framekit
