#include "zqVec2.h"

const zqVec2 zqVec2::zero;

zqVec2 zqVec2::normalize() const
{
    const float length = magnitude();
    return length > 0 ? *this / length : zqVec2();
}

void zqVec2::rotate(float radians)
{
    const float c = std::cos(radians);
    const float s = std::sin(radians);
    *this = {x * c - y * s, x * s + y * c};
}

float zqVec2::toRadians() const
{
    constexpr float TwoPi = 6.28318531f;
    const float angle = std::atan2(y, x);
    return x > 0 ? angle : angle + TwoPi;
}
