#pragma once

#include "zqVec3.h"

/// One cubic Bezier curve in space.
struct zq3dBezierCurve
{
    zqVec3 start;
    zqVec3 end;
    zqVec3 control1;
    zqVec3 control2;

    zqVec3 getPoint(float t) const;
    /// Length of the polyline through n points at even steps of t; 0 for fewer than two.
    float length(int n) const;
};
