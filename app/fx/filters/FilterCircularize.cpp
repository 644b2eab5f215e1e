#include "FilterCircularize.h"

#include <algorithm>
#include <cmath>

static constexpr float DiamondSize = 1.414f; ///< of the one through the corners of the square, over its radius there
static constexpr float BubbleRadius = 0.66f;
static constexpr float BubbleArea = 2.828f; ///< magnification
static constexpr float Centre = 0.0001f; ///< squared radius within which nothing moves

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
    if (m_kind == DiamondToCircle || m_kind == CircleToDiamond)
        size = (width + height) / DiamondSize;
    return size * size;
}

void FilterCircularize::process(zqVertex& point)
{
    const float radius = point.x() * point.x() + point.y() * point.y();
    const float size = squaredSize(point.x(), point.y());
    if (!(radius > Centre && size > Centre))
        return;
    float scale = size / radius;
    if (m_kind != SquareToStar)
        scale = std::sqrt(scale);
    if (m_kind == CircleToSquare || m_kind == CircleToDiamond)
        scale = 1 / scale;
    point.x() *= scale;
    point.y() *= scale;
}
