#pragma once

#include "zqBezierCurve.h"
#include "zqGradient.h"

#include <vector>

/// A stroke: curves drawn one after the other in one colour or along one gradient.
class zqBezierPath
{
public:
    zqBezierPath() = default;
    explicit zqBezierPath(std::vector<zqBezierCurve> curves)
        : m_curves(std::move(curves))
    {
    }

    void add(const zqBezierCurve& curve) { m_curves.push_back(curve); }
    const std::vector<zqBezierCurve>& data() const { return m_curves; }
    unsigned size() const { return unsigned(m_curves.size()); }
    bool isEmpty() const { return m_curves.empty(); }

    unsigned color() const { return m_color; } ///< 0xRRGGBB
    void setColor(const unsigned& color) { m_color = color; }
    /// Rules over the colour while it is valid.
    const zqGradient& gradient() const { return m_gradient; }
    void setGradient(const zqGradient& gradient) { m_gradient = gradient; }
    /// The gradient's colour at a point of the path, or the path's own.
    unsigned colorAt(const zqVec2& p) const { return m_gradient.isValid() ? m_gradient.getColor(p.x, p.y) : m_color; }

    /// The gradient follows every move.
    void translate(const zqVec2& by);
    void scale(float factor) { scale(factor, factor); }
    void scale(float x, float y);
    void rotate(float radians);

    /// The smallest rectangle around all curves of some paths; empty without curves.
    static zqRect bounds(const std::vector<zqBezierPath>& paths);

private:
    std::vector<zqBezierCurve> m_curves;
    unsigned m_color = 0xFFFFFF;
    zqGradient m_gradient;
};
