#pragma once

#include "zqFilterMath.h"

/// What the effects share that lift the picture into space. There x points right, y up and z away from the eye.
namespace zqSpace {

/// An eye in front of the picture, whose plane keeps its brightness.
constexpr zqFilterMath::Perspective eyeAt(float distance, float zoom = 1)
{
    zqFilterMath::Perspective eye;
    eye.projScale = zoom;
    eye.depthOffset = eye.dimReference = distance;
    return eye;
}
} // namespace zqSpace
