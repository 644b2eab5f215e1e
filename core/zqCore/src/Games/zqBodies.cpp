#include "zqBodies.h"

/// How far bodies may lie in each other by rounding alone, or a walker would catch on the seams of his floor.
static constexpr float Touch = 1e-3f; ///< of the body's size

namespace {
/// One axis of a rectangle.
struct Span
{
    float from;
    float to;

    bool isBeside(const Span& other, float touch) const { return to - touch <= other.from || other.to - touch <= from; }
};
} // namespace

static Span across(const zqRect& r)
{
    return {r.left(), r.right()};
}
static Span upright(const zqRect& r)
{
    return {r.bottom(), r.top()};
}

/// Walls that the body is already in don't hold it: it can always get out.
static float reach(const zqRect& body, float way, const std::vector<zqRect>& walls, Span (*along)(const zqRect&),
    Span (*beside)(const zqRect&))
{
    const Span from = along(body);
    const Span width = beside(body);
    const float touch = Touch * (from.to - from.from);
    const float sideTouch = Touch * (width.to - width.from);
    for (const zqRect& wall : walls) {
        if (width.isBeside(beside(wall), sideTouch))
            continue;
        const float gap = way > 0 ? along(wall).from - from.to : from.from - along(wall).to;
        if (gap >= -touch && gap < std::fabs(way))
            way = std::copysign(std::max(gap, 0.0f), way);
    }
    return way;
}

zqVec2 slide(const zqRect& body, zqVec2 way, const std::vector<zqRect>& walls)
{
    way.x = reach(body, way.x, walls, across, upright);
    way.y = reach(body.moved({way.x, 0}), way.y, walls, upright, across);
    return way;
}
