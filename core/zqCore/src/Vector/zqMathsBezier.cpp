#include "zqBezierPath.h"
#include "zqMaths.h"

#include <algorithm>

void zqMaths::scaleSvgBezierCurves(std::vector<zqBezierPath>& paths, float factor)
{
    for (zqBezierPath& path : paths)
        path.scale(factor);
}

static int pointCount(const zqBezierCurve& curve, float density)
{
    constexpr int LengthSamples = 100;
    constexpr int FewestPoints = 4;
    float count = curve.length(LengthSamples) * density;
    if (count < 1)
        count *= 2;
    return std::max(int(count), FewestPoints);
}

std::vector<std::vector<zqVec2>> zqMaths::svgBezierToPointLists(const std::vector<zqBezierPath>& paths, float density)
{
    std::vector<std::vector<zqVec2>> lists;
    lists.reserve(paths.size());
    for (const zqBezierPath& path : paths) {
        std::vector<zqVec2>& points = lists.emplace_back();
        for (const zqBezierCurve& curve : path.data()) {
            const int count = pointCount(curve, density);
            for (int i = 0; i < count; ++i)
                points.push_back(curve.getPoint(float(i) / float(count - 1)));
        }
    }
    return lists;
}
