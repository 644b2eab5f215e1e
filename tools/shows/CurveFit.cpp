#include "CurveFit.h"

#include <algorithm>

namespace {

constexpr float CornerCosine = 0.7f; ///< of the turn at a point; below it the line has a corner there
constexpr int Improvements = 4; ///< of the points' places along a curve before it is cut in two

float dot(const zqVec2& a, const zqVec2& b)
{
    return a.x * b.x + a.y * b.y;
}

/// Fits the points from `first` to `last`, between which the line has no corner.
class Fitter
{
public:
    Fitter(const std::vector<zqVec2>& line, float tolerance, std::vector<zqBezierCurve>& result)
        : m_line(line)
        , m_tolerance(tolerance)
        , m_result(result)
    {
    }

    void fit(size_t first, size_t last, const zqVec2& startDirection, const zqVec2& endDirection)
    {
        const zqVec2& start = m_line[first];
        const zqVec2& end = m_line[last];
        if (last - first < 2 || isStraight(first, last)) {
            m_result.push_back(zqBezierCurve::line(start, end));
            return;
        }
        std::vector<float> places = placesByLength(first, last);
        size_t worst = first + 1;
        for (int i = 0; i <= Improvements; ++i) {
            const zqBezierCurve curve = bestCurve(first, last, startDirection, endDirection, places);
            const float error = errorOf(curve, first, last, places, worst);
            if (error < m_tolerance) {
                m_result.push_back(curve);
                return;
            }
            if (error > 6 * m_tolerance)
                break;
            improve(curve, first, places);
        }
        const zqVec2 through = (m_line[worst + 1] - m_line[worst - 1]).normalize();
        fit(first, worst, startDirection, -through);
        fit(worst, last, through, endDirection);
    }

private:
    bool isStraight(size_t first, size_t last) const
    {
        const zqVec2 way = (m_line[last] - m_line[first]).normalize();
        const zqVec2 across(-way.y, way.x);
        return std::all_of(m_line.begin() + long(first) + 1, m_line.begin() + long(last),
            [&](const zqVec2& p) { return std::fabs(dot(p - m_line[first], across)) < m_tolerance / 4; });
    }

    std::vector<float> placesByLength(size_t first, size_t last) const
    {
        std::vector<float> places{0};
        for (size_t i = first + 1; i <= last; ++i)
            places.push_back(places.back() + m_line[i].distance(m_line[i - 1]));
        for (float& place : places)
            place /= std::max(places.back(), 1e-6f);
        return places;
    }

    /// Least squares: how far the control points stand off along the two directions.
    zqBezierCurve bestCurve(size_t first, size_t last, const zqVec2& startDirection, const zqVec2& endDirection,
        const std::vector<float>& places) const
    {
        const zqVec2& start = m_line[first];
        const zqVec2& end = m_line[last];
        float c00 = 0, c01 = 0, c11 = 0, x0 = 0, x1 = 0;
        for (size_t i = 0; i < places.size(); ++i) {
            const float t = places[i];
            const float u = 1 - t;
            const zqVec2 a = startDirection * (3 * u * u * t);
            const zqVec2 b = endDirection * (3 * u * t * t);
            const zqVec2 rest
                = m_line[first + i] - start * (u * u * u + 3 * u * u * t) - end * (t * t * t + 3 * u * t * t);
            c00 += dot(a, a);
            c01 += dot(a, b);
            c11 += dot(b, b);
            x0 += dot(a, rest);
            x1 += dot(b, rest);
        }
        const float determinant = c00 * c11 - c01 * c01;
        const float chord = start.distance(end);
        float off0 = chord / 3;
        float off1 = chord / 3;
        if (std::fabs(determinant) > 1e-9f) {
            off0 = (x0 * c11 - x1 * c01) / determinant;
            off1 = (c00 * x1 - c01 * x0) / determinant;
        }
        // Where the squares ask for a loop, an even curve and a later cut do better.
        if (off0 < chord / 100 || off1 < chord / 100 || off0 > 3 * chord || off1 > 3 * chord)
            off0 = off1 = chord / 3;
        return {start, end, start + startDirection * off0, end + endDirection * off1};
    }

    float errorOf(
        const zqBezierCurve& curve, size_t first, size_t last, const std::vector<float>& places, size_t& worst) const
    {
        float error = 0;
        worst = (first + last) / 2;
        for (size_t i = first + 1; i < last; ++i) {
            const float distance = curve.getPoint(places[i - first]).distance(m_line[i]);
            if (distance > error) {
                error = distance;
                worst = i;
            }
        }
        return error;
    }

    /// Moves each place towards the curve's point that is nearest.
    void improve(const zqBezierCurve& curve, size_t first, std::vector<float>& places) const
    {
        constexpr float Step = 1e-3f;
        for (size_t i = 1; i + 1 < places.size(); ++i) {
            const zqVec2 along = (curve.getPoint(places[i] + Step) - curve.getPoint(places[i] - Step)) / (2 * Step);
            const float square = dot(along, along);
            if (square > 0)
                places[i] += dot(m_line[first + i] - curve.getPoint(places[i]), along) / square;
            places[i] = std::clamp(places[i], places[i - 1], 1.0f);
        }
    }

    const std::vector<zqVec2>& m_line;
    float m_tolerance;
    std::vector<zqBezierCurve>& m_result;
};

bool isCorner(const zqVec2& before, const zqVec2& at, const zqVec2& after)
{
    return dot((at - before).normalize(), (after - at).normalize()) < CornerCosine;
}
} // namespace

std::vector<zqBezierCurve> fitCurves(const std::vector<zqVec2>& points, float tolerance)
{
    std::vector<zqVec2> line;
    for (const zqVec2& p : points)
        if (line.empty() || p.distance(line.back()) > 1e-5f)
            line.push_back(p);
    if (line.size() < 2)
        return {};

    std::vector<zqBezierCurve> curves;
    Fitter fitter(line, tolerance, curves);
    const size_t last = line.size() - 1;
    // A closed line goes round its first point smoothly if it has no corner there.
    const bool isClosed = line[0].distance(line[last]) < 1e-4f && last > 2;
    const bool isSmooth = isClosed && !isCorner(line[last - 1], line[0], line[1]);
    const zqVec2 through = (line[1] - line[last - 1]).normalize();
    for (size_t first = 0; first < last;) {
        size_t end = first + 1;
        while (end < last && !isCorner(line[end - 1], line[end], line[end + 1]))
            ++end;
        const zqVec2 start = first == 0 && isSmooth ? through : (line[first + 1] - line[first]).normalize();
        const zqVec2 stop = end == last && isSmooth ? -through : (line[end - 1] - line[end]).normalize();
        if (isClosed && end - first == last) {
            // Once round without a corner on the way: two halves, as one curve can't come back to its start.
            const size_t half = last / 2;
            const zqVec2 across = (line[half + 1] - line[half - 1]).normalize();
            fitter.fit(first, half, start, -across);
            fitter.fit(half, last, across, stop);
        } else {
            fitter.fit(first, end, start, stop);
        }
        first = end;
    }
    return curves;
}
