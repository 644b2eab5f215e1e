#pragma once

#include "zqVec2.h"

#include <algorithm>
#include <cmath>

/// A rectangle given by its lower left corner and its size; y points up.
class zqRect
{
public:
    constexpr zqRect() = default;
    constexpr zqRect(float left, float bottom, float width, float height)
        : m_left(left)
        , m_bottom(bottom)
        , m_width(width)
        , m_height(height)
    {
    }
    /// The rectangle between two opposite corners, given in any order.
    static zqRect fromCorners(const zqVec2& a, const zqVec2& b)
    {
        return {std::min(a.x, b.x), std::min(a.y, b.y), std::fabs(a.x - b.x), std::fabs(a.y - b.y)};
    }

    constexpr float left() const { return m_left; }
    constexpr float right() const { return m_left + m_width; }
    constexpr float bottom() const { return m_bottom; }
    constexpr float top() const { return m_bottom + m_height; }
    constexpr float width() const { return m_width; }
    constexpr float height() const { return m_height; }
    constexpr zqVec2 center() const { return {m_left + m_width / 2, m_bottom + m_height / 2}; }
    constexpr bool isEmpty() const { return m_width <= 0 && m_height <= 0; }
    constexpr bool contains(const zqVec2& p) const
    {
        return p.x >= left() && p.x <= right() && p.y >= bottom() && p.y <= top();
    }
    /// Whether they share more than an edge.
    constexpr bool overlaps(const zqRect& o) const
    {
        return left() < o.right() && o.left() < right() && bottom() < o.top() && o.bottom() < top();
    }
    constexpr zqRect moved(const zqVec2& by) const { return {m_left + by.x, m_bottom + by.y, m_width, m_height}; }
    /// The smallest rectangle around both.
    zqRect united(const zqRect& o) const
    {
        return fromCorners({std::fmin(left(), o.left()), std::fmin(bottom(), o.bottom())},
            {std::fmax(right(), o.right()), std::fmax(top(), o.top())});
    }

private:
    float m_left = 0;
    float m_bottom = 0;
    float m_width = 0;
    float m_height = 0;
};
