#include "zqTube.h"

#include <cmath>

static constexpr float EyeDistance = 3; ///< behind the player
static constexpr float Curve = 0.016f; ///< of the strongest bend

zqVec2 zqTube::place(float angle, float depth, float height) const
{
    zqVec2 fromMiddle(0, -Radius * (1 - height));
    fromMiddle.rotate(angle - roll);
    zqVec2 middle = bend * (Curve * depth * depth);
    middle.rotate(-roll);
    return (fromMiddle + middle) * size(depth);
}

zqVec2 zqTube::winding(float rings)
{
    const float way = 0.05f * rings;
    return {std::sin(way), std::sin(1.7f * way)};
}

float zqTube::size(float depth)
{
    return EyeDistance / (EyeDistance + depth);
}

float zqTube::nearest()
{
    return EyeDistance * (Radius - 1);
}
