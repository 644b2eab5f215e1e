#include "zqVec3.h"

#include "zqMaths.h"

#include <cmath>

const zqVec3 zqVec3::X_VECTOR{1, 0, 0};
const zqVec3 zqVec3::Y_VECTOR{0, 1, 0};
const zqVec3 zqVec3::Z_VECTOR{0, 0, 1};

float zqVec3::magnitude() const
{
    return std::sqrt(dotProduct(*this));
}

void zqVec3::norm()
{
    const float length = magnitude();
    if (length >= 0.005f)
        *this = *this * (1 / length);
}

zqVec3 zqVec3::rotate3d(const zqVec3& v, float angle, const zqVec3& axis)
{
    const float squaredLength = axis.dotProduct(axis);
    if (!(squaredLength >= 0.0001f))
        return v;
    const zqVec3 k = axis * (1 / std::sqrt(squaredLength));
    const float turn = zqMaths::periodIntervalKeeper(angle, 0, zqMaths::TwoPi);
    const float c = std::cos(turn);
    const float s = std::sin(turn);
    return v * c + k.vectProduct(v) * s + k * (k.dotProduct(v) * (1 - c)); // Rodrigues' formula
}
