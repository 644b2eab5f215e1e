#include "zqProjectionLayer.h"

#include <algorithm>
#include <cmath>

static constexpr float Tolerance = 0.005f;

static bool isSamePoint(const OLPoint& a, const OLPoint& b)
{
    const auto isNear = [](float p, float q) {
        return std::fabs(p - q) < Tolerance;
    };
    return isNear(a.x, b.x) && isNear(a.y, b.y) && isNear(a.z, b.z) && a.color == b.color;
}

static bool isSameStroke(const std::vector<OLPoint>& a, const std::vector<OLPoint>& b)
{
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), isSamePoint);
}

bool zqProjectionLayer::operator==(const zqProjectionLayer& other) const
{
    return drawingStyle == other.drawingStyle && flashingStyle == other.flashingStyle && colorStyle == other.colorStyle
        && highPriority == other.highPriority
        && std::equal(polylines.begin(), polylines.end(), other.polylines.begin(), other.polylines.end(), isSameStroke);
}
