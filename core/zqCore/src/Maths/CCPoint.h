#pragma once

/// The point type of the node tree.
struct CCPoint
{
    float x = 0;
    float y = 0;

    constexpr CCPoint() = default;
    constexpr CCPoint(float x, float y)
        : x(x)
        , y(y)
    {
    }
    constexpr bool equals(const CCPoint& o) const { return x == o.x && y == o.y; }
};

/// The size type of the node tree.
struct CCSize
{
    float width = 0;
    float height = 0;

    constexpr CCSize() = default;
    constexpr CCSize(float width, float height)
        : width(width)
        , height(height)
    {
    }
    constexpr bool equals(const CCSize& o) const { return width == o.width && height == o.height; }
};

constexpr CCPoint ccpAdd(const CCPoint& a, const CCPoint& b)
{
    return {a.x + b.x, a.y + b.y};
}
constexpr CCPoint ccpSub(const CCPoint& a, const CCPoint& b)
{
    return {a.x - b.x, a.y - b.y};
}
constexpr CCPoint ccpMult(const CCPoint& p, float k)
{
    return {p.x * k, p.y * k};
}

/// The value limited to the range between two bounds, which may come in either order.
float clampf(float value, float a, float b);
