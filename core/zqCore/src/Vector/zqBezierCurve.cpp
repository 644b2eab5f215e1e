#include "zqBezierCurve.h"

#include "zqClamp.h"

#include <algorithm>
#include <cmath>

zqBezierCurve zqBezierCurve::line(const zqVec2& start, const zqVec2& end)
{
    const zqVec2 third = (end - start) / 3;
    return {start, end, start + third, end - third};
}

zqVec2 zqBezierCurve::getPoint(float t) const
{
    const float u = 1 - t;
    return m_start * (u * u * u) + m_control1 * (3 * u * u * t) + m_control2 * (3 * u * t * t) + m_end * (t * t * t);
}

float zqBezierCurve::length(int samples) const
{
    if (m_length >= 0 && m_lengthSamples == samples)
        return m_length;
    float length = 0;
    zqVec2 previous = m_start;
    for (int i = 1; i < samples; ++i) {
        const zqVec2 point = getPoint(float(i) / float(samples - 1));
        length += point.distance(previous);
        previous = point;
    }
    m_length = length;
    m_lengthSamples = samples;
    return length;
}

int zqBezierCurve::pointCount(int pointsPerUnit, int most) const
{
    constexpr int Least = 3;
    constexpr int LengthSamples = 100;
    const float wanted = length(LengthSamples) * float(pointsPerUnit);
    return wanted < float(most) ? std::max(Least, int(wanted)) : std::max(Least, most);
}

/// Lowest and highest value of a cubic in t = 0..1.
static std::pair<float, float> cubicRange(float start, float control1, float control2, float end)
{
    std::pair<float, float> range = std::minmax(start, end);
    // Where the derivative a t^2 + 2 b t + c vanishes the curve turns back.
    const float a = end - 3 * control2 + 3 * control1 - start;
    const float b = control2 - 2 * control1 + start;
    const float c = control1 - start;
    const float root = std::sqrt(std::max(0.0f, b * b - a * c));
    // The form c / (...) stays exact where a is close to 0.
    const float q = -(b + std::copysign(root, b));
    for (const float t : {q / a, c / q}) {
        if (!(t > 0 && t < 1))
            continue;
        const float u = 1 - t;
        const float value = u * u * u * start + 3 * u * u * t * control1 + 3 * u * t * t * control2 + t * t * t * end;
        range = {std::min(range.first, value), std::max(range.second, value)};
    }
    return range;
}

zqRect zqBezierCurve::bounds() const
{
    const auto x = cubicRange(m_start.x, m_control1.x, m_control2.x, m_end.x);
    const auto y = cubicRange(m_start.y, m_control1.y, m_control2.y, m_end.y);
    return {x.first, y.first, x.second - x.first, y.second - y.first};
}

void zqBezierCurve::scale(float x, float y)
{
    for (zqVec2* p : {&m_start, &m_end, &m_control1, &m_control2})
        *p = {p->x * x, p->y * y};
    m_length = std::fabs(x) == std::fabs(y) && m_length >= 0 ? m_length * std::fabs(x) : -1;
}

void zqBezierCurve::translate(const zqVec2& by)
{
    for (zqVec2* p : {&m_start, &m_end, &m_control1, &m_control2})
        *p += by;
}

void zqBezierCurve::rotate(float radians)
{
    const float c = std::cos(radians);
    const float s = std::sin(radians);
    for (zqVec2* p : {&m_start, &m_end, &m_control1, &m_control2})
        *p = {p->x * c - p->y * s, p->x * s + p->y * c};
}

zqBezierCurve zqBezierCurve::lerp(const zqBezierCurve& a, const zqBezierCurve& b, float t)
{
    const float k = clamp01(t);
    const auto mix = [k](const zqVec2& from, const zqVec2& to) {
        return from + (to - from) * k;
    };
    return {mix(a.m_start, b.m_start), mix(a.m_end, b.m_end), mix(a.m_control1, b.m_control1),
        mix(a.m_control2, b.m_control2)};
}
