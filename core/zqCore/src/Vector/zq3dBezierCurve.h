#pragma once

#include "zqVec3.h"

/// One cubic Bezier curve in space.
struct zq3dBezierCurve
{
    zqVec3 start;
    zqVec3 end;
    zqVec3 control1;
    zqVec3 control2;
    /// For callers that keep a measured length beside the curve; 0 means not measured.
    float cachedLength = 0;

    zqVec3 getPoint(float t) const;
    /// Length of the polyline through n points at even steps of t; 0 for fewer than two.
    float length(int n) const;
    /// A quick estimate: the mean of the chord and the control polygon.
    float lengthFast() const;
};
