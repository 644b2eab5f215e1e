#pragma once

#include "zqBezierPath.h"

#include <algorithm>
#include <cmath>

/// Straight pieces that show a curve; nobody sees the difference.
inline int piecesOf(const zqBezierCurve& curve)
{
    constexpr float Tolerance = 0.0015f; ///< laser units
    constexpr int Most = 64;
    const auto bend = [](const zqVec2& a, const zqVec2& b, const zqVec2& c) {
        return (a - b * 2 + c).magnitude();
    };
    const float most = std::max(
        bend(curve.start(), curve.control1(), curve.control2()), bend(curve.control1(), curve.control2(), curve.end()));
    const float needed = std::ceil(std::sqrt(0.75f * most / Tolerance));
    return needed < float(Most) ? std::max(1, int(needed)) : Most;
}

/// Calls visit(point, position) for the points of a path between which the beam may go straight; the position runs
/// from 0 to 1. Every point costs the beam time, so there are few. Where colours change along the way, a longest step
/// above 0 makes room for them.
template <typename Visit> void walkPath(const zqBezierPath& path, float longestStep, Visit visit)
{
    constexpr int LengthSamples = 30;
    constexpr int Most = 100;
    const float count = float(path.size());
    for (size_t i = 0; i < path.size(); ++i) {
        const zqBezierCurve& curve = path.data()[i];
        const bool isJoined = i > 0 && path.data()[i - 1].end().distance(curve.start()) < 1e-5f;
        if (!isJoined)
            visit(curve.start(), float(i) / count);
        int pieces = piecesOf(curve);
        if (longestStep > 0)
            pieces = std::max(pieces, int(std::min(curve.length(LengthSamples) / longestStep, float(Most))));
        for (int k = 1; k <= pieces; ++k) {
            const float t = float(k) / float(pieces);
            visit(curve.getPoint(t), (float(i) + t) / count);
        }
    }
}
