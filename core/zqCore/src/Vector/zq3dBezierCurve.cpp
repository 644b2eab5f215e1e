#include "zq3dBezierCurve.h"

zqVec3 zq3dBezierCurve::getPoint(float t) const
{
    const float u = 1 - t;
    return start * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + end * (t * t * t);
}

float zq3dBezierCurve::length(int n) const
{
    float length = 0;
    zqVec3 previous = start;
    for (int i = 1; i < n; ++i) {
        const zqVec3 point = getPoint(float(i) / float(n - 1));
        length += point.distance(previous);
        previous = point;
    }
    return length;
}
