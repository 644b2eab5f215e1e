#include "framekit.h"

#include <algorithm>
#include <cmath>

namespace framekit {
namespace {

/// Keeps a wild coordinate or a tiny step from filling the memory.
constexpr float MaxPointsPerLine = 4096;
} // namespace

void transform(Frame& frame, float scaleX, float scaleY, float radians, float moveX, float moveY)
{
    const float c = std::cos(radians);
    const float s = std::sin(radians);
    for (Point& p : frame.points) {
        const float x = p.x * scaleX;
        const float y = p.y * scaleY;
        p.x = x * c - y * s + moveX;
        p.y = x * s + y * c + moveY;
    }
}

void interpolate(Frame& frame, float litStep, float darkStep)
{
    if (frame.points.empty())
        return;
    std::vector<Point> result{frame.points.front()};
    for (size_t i = 1; i < frame.points.size(); ++i) {
        const Point& from = frame.points[i - 1];
        const Point& to = frame.points[i];
        const float step = to.isBlank() ? darkStep : litStep;
        const float distance = std::hypot(to.x - from.x, to.y - from.y);
        const float parts = step > 0 ? std::min(std::ceil(distance / step), MaxPointsPerLine) : 1;
        for (float k = 1; k < parts; ++k) {
            Point between = to;
            between.x = from.x + (to.x - from.x) * k / parts;
            between.y = from.y + (to.y - from.y) * k / parts;
            result.push_back(between);
        }
        result.push_back(to);
    }
    frame.points = std::move(result);
}
} // namespace framekit
