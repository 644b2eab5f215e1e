#pragma once

#include <array>
#include <initializer_list>

/// A colour as the beam shows it, channels 0 to 1.
struct zqRgb
{
    float r = 0;
    float g = 0;
    float b = 0;

    constexpr zqRgb() = default;
    constexpr zqRgb(float r, float g, float b)
        : r(r)
        , g(g)
        , b(b)
    {
    }
    constexpr explicit zqRgb(unsigned packed)
        : zqRgb(float(packed >> 16 & 0xFF) / 255, float(packed >> 8 & 0xFF) / 255, float(packed & 0xFF) / 255)
    {
    }

    constexpr zqRgb operator+(const zqRgb& o) const { return {r + o.r, g + o.g, b + o.b}; }
    constexpr zqRgb operator*(float k) const { return {r * k, g * k, b * k}; }
    constexpr float strongest() const { return r > g ? (r > b ? r : b) : (g > b ? g : b); }
};

constexpr zqRgb mix(const zqRgb& from, const zqRgb& to, float t)
{
    return from * (1 - t) + to * t;
}

/// Up to 8 colours, evenly spaced along a way from 0 to 1 and blended between them.
class zqColorMap
{
public:
    constexpr zqColorMap(std::initializer_list<unsigned> colors)
    {
        for (const unsigned color : colors)
            m_colors[m_count++] = zqRgb(color);
    }

    /// The colour at a place; the ends hold beyond them.
    zqRgb at(float place) const;
    /// The colours as a ring: the last blends into the first.
    zqRgb around(float turns) const;

private:
    std::array<zqRgb, 8> m_colors{};
    int m_count = 0;
};
