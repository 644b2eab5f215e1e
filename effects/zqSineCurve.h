#pragma once

#include <array>

/// A sine wave measured along its own length, so that a picture laid on it keeps its proportions.
class zqSineCurve
{
public:
    /// @param frequency waves a unit of x
    /// @param phase in turns
    /// @param fading share of the height that is lost with each unit of x
    void set(float frequency, float phase, float amplitude, float fading);

    /// The place after a share (0 to 1) of half a unit of length.
    void at(float share, float& x, float& y) const;

private:
    static constexpr int Count = 64;

    std::array<float, Count> m_xs{};
    std::array<float, Count> m_ys{};
};
