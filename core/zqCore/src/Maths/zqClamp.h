#pragma once

/// The value limited to 0..1; a non-number gives 0, so that one bad sample can't spread.
constexpr float clamp01(float v)
{
    return v > 0 ? (v < 1 ? v : 1) : 0;
}
constexpr double clamp01(double v)
{
    return v > 0 ? (v < 1 ? v : 1) : 0;
}

/// Adds a step to an angle and keeps it within one turn (0 to 2 pi); returns the new angle.
float angleIncrement(float& angle, float step);
