#pragma once

#include "zqRect.h"
#include "zqVec2.h"

/// One cubic Bezier curve of the plane. Its measured length is kept until a point changes.
class zqBezierCurve
{
public:
    constexpr zqBezierCurve() = default;
    constexpr zqBezierCurve(const zqVec2& start, const zqVec2& end, const zqVec2& control1, const zqVec2& control2)
        : m_start(start)
        , m_end(end)
        , m_control1(control1)
        , m_control2(control2)
    {
    }
    /// A straight segment with evenly spaced control points.
    static zqBezierCurve line(const zqVec2& start, const zqVec2& end);

    constexpr const zqVec2& start() const { return m_start; }
    constexpr const zqVec2& end() const { return m_end; }
    constexpr const zqVec2& control1() const { return m_control1; }
    constexpr const zqVec2& control2() const { return m_control2; }
    void setStart(const zqVec2& p)
    {
        m_start = p;
        m_length = -1;
    }

    /// The point at t, 0 at the start to 1 at the end.
    zqVec2 getPoint(float t) const;
    /// Length of the polyline through `samples` points at even steps of t.
    float length(int samples) const;
    /// Points that draw the curve as a line: its length times a density, at least 3.
    int pointCount(int pointsPerUnit, int most) const;
    /// The smallest rectangle around the curve itself, its control points aside.
    zqRect bounds() const;

    void scale(float factor) { scale(factor, factor); }
    void scale(float x, float y);
    void scaleY(float factor) { scale(1, factor); }
    void translate(const zqVec2& by);
    /// Turns about the origin, counter-clockwise.
    void rotate(float radians);

    /// Point by point from a to b, t limited to 0..1.
    static zqBezierCurve lerp(const zqBezierCurve& a, const zqBezierCurve& b, float t);

private:
    zqVec2 m_start;
    zqVec2 m_end;
    zqVec2 m_control1;
    zqVec2 m_control2;
    mutable float m_length = -1; ///< -1: not measured
    mutable int m_lengthSamples = 0;
};
