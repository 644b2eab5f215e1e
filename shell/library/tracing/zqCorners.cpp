#include "zqCorners.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>
#include <cmath>
#include <optional>

// In pixels.
static constexpr double ShortestSide = 14;
static constexpr long Rounding = 4; ///< at both ends of a side, where corners are worn
static constexpr double Worn = 8; ///< off a blunt corner; sharper ones lose more
// Of the turn between two sides.
static constexpr double LeastTurn = 0.77; ///< cosine of 40 degrees: gentler ones belong to curves
static constexpr double Steady = 0.5; ///< sine: where sides meet that run back side by side is a guess
static constexpr double Straight = 0.05; ///< sine

using Line = zqVisionImageUtil::Contour;

namespace {

/// A stretch of a polygon, between two of its points.
struct Side
{
    size_t from;
    size_t to;
    cv::Point2d place;
    cv::Point2d way; ///< of length 1
    double length;
};

} // namespace

/// The sides that are long enough to know their direction.
static std::vector<Side> straightSides(const Line& polygon, const Line& line)
{
    std::vector<Side> sides;
    auto start = std::find(line.begin(), line.end(), polygon.front());
    for (size_t i = 1; i < polygon.size() && start != line.end(); ++i) {
        const auto end = std::find(start + 1, line.end(), polygon[i]);
        if (end == line.end())
            break;
        const double length = cv::norm(polygon[i] - polygon[i - 1]);
        if (length >= ShortestSide && end - start > 3 * Rounding) {
            cv::Vec4f fit;
            cv::fitLine(Line(start + Rounding, end - Rounding), fit, cv::DIST_L2, 0, 0.01, 0.01);
            const cv::Point2d way(fit[0], fit[1]);
            const bool isForward = way.dot(polygon[i] - polygon[i - 1]) > 0;
            sides.push_back({i - 1, i, {fit[2], fit[3]}, isForward ? way : -way, length});
        }
        start = end;
    }
    return sides;
}

static double distance(const cv::Point2d& a, const cv::Point& b)
{
    return cv::norm(a - cv::Point2d(b));
}

/// Where a side goes over into the next one; nothing for the gentle turns of a curve.
static std::optional<cv::Point> jointOf(const Side& a, const Side& b, const Line& polygon)
{
    const double turn = a.way.cross(b.way);
    cv::Point2d joint = a.place;
    if (std::abs(turn) >= Steady && a.way.dot(b.way) < LeastTurn)
        joint += a.way * ((b.place - a.place).cross(b.way) / turn);
    else if (std::abs(turn) <= Straight && a.way.dot(b.way) > 0)
        joint += a.way * (cv::Point2d(polygon[a.to]) - a.place).dot(a.way);
    else
        return {};
    const double worn = Worn / std::sqrt(std::max((1 + a.way.dot(b.way)) / 2, 0.01));
    const double farthest = std::min(worn, std::min(a.length, b.length) / 3);
    if (distance(joint, polygon[a.to]) > farthest || distance(joint, polygon[b.from]) > farthest)
        return {};
    return cv::Point(cvRound(joint.x), cvRound(joint.y));
}

Line zqCorners::sharpen(const Line& polygon, const Line& line)
{
    const std::vector<Side> sides = straightSides(polygon, line);
    const bool isRing = polygon.size() > 2 && polygon.front() == polygon.back();
    Line result = polygon;
    for (size_t i = 0; i < sides.size() && sides.size() > 1; ++i) {
        const bool isLast = i + 1 == sides.size();
        const Side& next = sides[isLast ? 0 : i + 1];
        const auto joint = isLast && !isRing ? std::nullopt : jointOf(sides[i], next, polygon);
        if (!joint)
            continue;
        // All that wore the corner down, also around the place where a ring begins.
        for (size_t k = sides[i].to; k != next.from; k = (k + 1) % polygon.size())
            result[k] = *joint;
        result[next.from] = *joint;
    }
    result.erase(std::unique(result.begin(), result.end()), result.end());
    return result;
}
