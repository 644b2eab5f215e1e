#pragma once

#include <cmath>

/// A point or direction in the plane.
struct zqVec2
{
    float x = 0;
    float y = 0;

    static const zqVec2 zero;

    constexpr zqVec2() = default;
    constexpr zqVec2(float x, float y)
        : x(x)
        , y(y)
    {
    }

    float magnitude() const { return std::sqrt(x * x + y * y); }
    float distance(const zqVec2& other) const { return (*this - other).magnitude(); }

    /// The vector at length 1; the zero vector stays zero.
    zqVec2 normalize() const;

    /// Turns the vector in place, counter-clockwise.
    void rotate(float radians);

    /// Direction of the vector in radians, right modulo one turn.
    float toRadians() const;

    constexpr zqVec2 operator+(const zqVec2& o) const { return {x + o.x, y + o.y}; }
    constexpr zqVec2 operator-(const zqVec2& o) const { return {x - o.x, y - o.y}; }
    constexpr zqVec2 operator-() const { return {-x, -y}; }
    constexpr zqVec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr zqVec2 operator/(float k) const { return {x / k, y / k}; }
    zqVec2& operator+=(const zqVec2& o) { return *this = *this + o; }
    zqVec2& operator-=(const zqVec2& o) { return *this = *this - o; }
    zqVec2& operator*=(float k) { return *this = *this * k; }

    /// Equal within 0.005 on both axes.
    bool operator==(const zqVec2& o) const { return std::fabs(x - o.x) < 0.005f && std::fabs(y - o.y) < 0.005f; }
    bool operator!=(const zqVec2& o) const { return !(*this == o); }
};
