#pragma once

/// The output point: position -1 to 1, colours 0 to 1. All colours 0 means dark.
class zqVertex
{
public:
    constexpr zqVertex() = default;
    constexpr zqVertex(float x, float y, float r = 0, float g = 0, float b = 0)
        : m_x(x)
        , m_y(y)
        , m_r(r)
        , m_g(g)
        , m_b(b)
    {
    }

    float& x() { return m_x; }
    float& y() { return m_y; }
    float& r() { return m_r; }
    float& g() { return m_g; }
    float& b() { return m_b; }
    constexpr float x() const { return m_x; }
    constexpr float y() const { return m_y; }
    constexpr float r() const { return m_r; }
    constexpr float g() const { return m_g; }
    constexpr float b() const { return m_b; }

    constexpr bool isBlank() const { return m_r == 0 && m_g == 0 && m_b == 0; }
    void clear() { *this = zqVertex(); }
    void clearColor() { m_r = m_g = m_b = 0; }

    /// Moves every component c to (c - o) t + o, o being that of the other point.
    void normalize(const zqVertex& other, float t);

private:
    float m_x = 0, m_y = 0;
    float m_r = 0, m_g = 0, m_b = 0;
};
