#pragma once

/// A point or direction in space.
struct zqVec3
{
    float x = 0;
    float y = 0;
    float z = 0;

    static const zqVec3 X_VECTOR;
    static const zqVec3 Y_VECTOR;
    static const zqVec3 Z_VECTOR;

    constexpr zqVec3() = default;
    constexpr zqVec3(float x, float y, float z)
        : x(x)
        , y(y)
        , z(z)
    {
    }

    constexpr zqVec3 operator+(const zqVec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr zqVec3 operator-(const zqVec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr zqVec3 operator*(float k) const { return {x * k, y * k, z * k}; }
    zqVec3& operator+=(const zqVec3& o) { return *this = *this + o; }

    constexpr float dotProduct(const zqVec3& o) const { return x * o.x + y * o.y + z * o.z; }
    constexpr zqVec3 vectProduct(const zqVec3& o) const
    {
        return {y * o.z - z * o.y, z * o.x - x * o.z, x * o.y - y * o.x};
    }
    float magnitude() const;
    float distance(const zqVec3& other) const { return (*this - other).magnitude(); }

    /// Scales the vector in place to length 1; one shorter than 0.005 stays as it is.
    void norm();

    /// v turned by the angle in radians about an axis through the origin (right-hand rule);
    /// an axis without length leaves v unchanged.
    static zqVec3 rotate3d(const zqVec3& v, float angle, const zqVec3& axis);
    zqVec3 rotate3d(const zqVec3& axis, float angle) const { return rotate3d(*this, angle, axis); }
};
