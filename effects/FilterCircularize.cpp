#include "FilterCircularize.h"

#include <algorithm>
#include <cmath>

static constexpr float CornerRadius = 1.4143f; ///< a trace more, or corners would come to lie beyond the border
static constexpr float DrawnInFrom = 0.8f; ///< radius beyond which circles become smaller squares, for their corners
static constexpr float BubbleRadius = 0.66f;
static constexpr float BubbleArea = 2.828f; ///< magnification
static constexpr float CircularizeCentre = 0.0001f; ///< squared radius within which nothing moves

QString FilterCircularize::name() const
{
    switch (m_kind) {
    case SquareToCircle:
        return tr("Warp Circle");
    case CircleToSquare:
        return tr("Warp Square");
    case DiamondToCircle:
        return tr("Warp Clover");
    case CircleToDiamond:
        return tr("Warp Diamond");
    case SquareToStar:
        return tr("Warp Orbital");
    default:
        return tr("Warp Bubble");
    }
}

float FilterCircularize::squaredSize(float x, float y) const
{
    const float width = std::fabs(x);
    const float height = std::fabs(y);
    float size = std::max(width, height);
    if (m_kind == Bubble) {
        constexpr float border = BubbleRadius * BubbleRadius;
        const float squared = x * x + y * y;
        return squared < border ? std::min(squared * BubbleArea, border) : squared;
    }
    if (m_kind == DiamondToCircle)
        size = (width + height) / CornerRadius;
    if (m_kind == CircleToDiamond) // one that fits the frame
        size = width + height;
    return size * size;
}

/// How much smaller a circle becomes, so that the square that is made of it fits the frame.
static float drawnIn(float radius)
{
    constexpr float Slope = (1 - DrawnInFrom) / (CornerRadius - DrawnInFrom);
    return radius <= DrawnInFrom ? 1 : (DrawnInFrom + (radius - DrawnInFrom) * Slope) / radius;
}

void FilterCircularize::process(zqVertex& point)
{
    const float radius = point.x() * point.x() + point.y() * point.y();
    const float size = squaredSize(point.x(), point.y());
    if (!(radius > CircularizeCentre && size > CircularizeCentre))
        return;
    float scale = size / radius;
    if (m_kind != SquareToStar)
        scale = std::sqrt(scale);
    if (m_kind == CircleToSquare || m_kind == CircleToDiamond)
        scale = 1 / scale;
    if (m_kind == CircleToSquare)
        scale *= drawnIn(std::sqrt(radius));
    point.x() *= scale;
    point.y() *= scale;
}
