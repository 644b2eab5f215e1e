#include "Drawing.h"

#include <algorithm>
#include <cmath>

static constexpr int CurveSteps = 12; ///< between two points of a curve
static constexpr double EyeDistance = 3.5;

static Point3 operator+(const Point3& a, const Point3& b)
{
    return {a.x + b.x, a.y + b.y, a.z + b.z};
}

static Point3 operator*(const Point3& a, double k)
{
    return {a.x * k, a.y * k, a.z * k};
}

static double distance(const Point3& a, const Point3& b)
{
    return std::hypot(a.x - b.x, a.y - b.y, a.z - b.z);
}

Point seen(Point3 point, double aboutY, double aboutX)
{
    const Point side = Point(point.x, point.z) * std::polar(1.0, 2 * M_PI * aboutY);
    const Point height = Point(point.y, side.imag()) * std::polar(1.0, 2 * M_PI * aboutX);
    return Point(side.real(), height.real()) * (EyeDistance / (EyeDistance - height.imag()));
}

Drawing& Drawing::line(const std::vector<Point3>& points)
{
    for (size_t i = 0; i < points.size(); ++i) {
        const double step = i > 0 ? distance(points[i], points[i - 1]) : 0;
        m_way.push_back((m_way.empty() ? 0 : m_way.back()) + step);
        m_points.push_back(points[i]);
    }
    return *this;
}

Drawing& Drawing::curve(const std::vector<Point3>& points)
{
    const int last = int(points.size()) - 1;
    const bool isClosed = distance(points.front(), points.back()) < 1e-9;
    auto point = [&](int i) {
        return points[size_t(isClosed ? (i + last) % last : std::clamp(i, 0, last))];
    };
    std::vector<Point3> soft;
    for (int i = 0; i < last; ++i) {
        const Point3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
        for (int step = 0; step < CurveSteps; ++step) {
            const double t = double(step) / CurveSteps;
            soft.push_back(a * (0.5 * (-t + 2 * t * t - t * t * t)) + b * (0.5 * (2 - 5 * t * t + 3 * t * t * t))
                + c * (0.5 * (t + 4 * t * t - 3 * t * t * t)) + d * (0.5 * (-t * t + t * t * t)));
        }
    }
    soft.push_back(points.back());
    return line(soft);
}

Point3 Drawing::at(double part) const
{
    const double way = part * m_way.back();
    const auto next = std::upper_bound(m_way.begin(), m_way.end() - 1, way);
    const auto i = size_t(next - m_way.begin());
    const double step = m_way[i] - m_way[i - 1];
    const double t = step > 0 ? (way - m_way[i - 1]) / step : 0;
    return m_points[i - 1] * (1 - t) + m_points[i] * t;
}
