#include "framekit.h"

#include <algorithm>
#include <limits>

namespace framekit {
namespace {

/// Where the beam is switched on, then the lit points; each carries the colour of the line that leads to it.
using Stroke = std::vector<Point>;

std::vector<Stroke> litStrokes(const std::vector<Point>& points)
{
    std::vector<Stroke> strokes;
    bool isLit = false;
    for (size_t i = 0; i < points.size(); ++i) {
        if (!points[i].isBlank()) {
            if (!isLit)
                strokes.push_back({points[i > 0 ? i - 1 : 0]});
            strokes.back().push_back(points[i]);
        }
        isLit = !points[i].isBlank();
    }
    return strokes;
}

void reverse(Stroke& stroke)
{
    std::reverse(stroke.begin(), stroke.end());
    // The colours belong to the lines between the points: each moves on to its line's new end.
    for (size_t i = stroke.size() - 1; i > 0; --i) {
        const Point& line = stroke[i - 1];
        stroke[i].red = line.red;
        stroke[i].green = line.green;
        stroke[i].blue = line.blue;
        stroke[i].intensity = line.intensity;
    }
}

float distance2(const Point& a, const Point& b)
{
    return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}

void appendDark(std::vector<Point>& points, Point at, int count)
{
    at.red = at.green = at.blue = at.intensity = 0;
    points.insert(points.end(), size_t(std::max(count, 1)), at);
}

/// Most players hold a point's colour until the next point: without a lit point at its start, a stroke would lack
/// its first step.
void appendLit(std::vector<Point>& points, const Stroke& stroke)
{
    if (distance2(stroke[0], stroke[1]) > 0) {
        points.push_back(stroke[1]);
        points.back().x = stroke[0].x;
        points.back().y = stroke[0].y;
    }
    points.insert(points.end(), stroke.begin() + 1, stroke.end());
}
} // namespace

void optimize(Frame& frame, int dwell)
{
    std::vector<Stroke> strokes = litStrokes(frame.points);
    if (strokes.empty())
        return;

    std::vector<Point> result;
    Point beam = strokes.front().front();
    for (size_t done = 0; done < strokes.size(); ++done) {
        size_t nearest = done;
        bool isReversed = false;
        float best = std::numeric_limits<float>::max();
        for (size_t i = done; i < strokes.size(); ++i) {
            const float toStart = distance2(beam, strokes[i].front());
            const float toEnd = distance2(beam, strokes[i].back());
            if (std::min(toStart, toEnd) < best) {
                best = std::min(toStart, toEnd);
                nearest = i;
                isReversed = toEnd < toStart;
            }
        }
        std::swap(strokes[done], strokes[nearest]);
        if (isReversed)
            reverse(strokes[done]);
        const Stroke& stroke = strokes[done];
        appendDark(result, stroke.front(), dwell);
        appendLit(result, stroke);
        appendDark(result, stroke.back(), dwell);
        beam = stroke.back();
    }
    frame.points = std::move(result);
}
} // namespace framekit
