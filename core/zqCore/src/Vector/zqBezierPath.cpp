#include "zqBezierPath.h"

void zqBezierPath::translate(const zqVec2& by)
{
    for (zqBezierCurve& curve : m_curves)
        curve.translate(by);
    m_gradient.translate(by);
}

void zqBezierPath::scale(float x, float y)
{
    for (zqBezierCurve& curve : m_curves)
        curve.scale(x, y);
    m_gradient.scale(x, y);
}

void zqBezierPath::rotate(float radians)
{
    for (zqBezierCurve& curve : m_curves)
        curve.rotate(radians);
    m_gradient.rotate(radians);
}

zqRect zqBezierPath::bounds(const std::vector<zqBezierPath>& paths)
{
    zqRect bounds;
    bool isFirst = true;
    for (const zqBezierPath& path : paths)
        for (const zqBezierCurve& curve : path.data()) {
            bounds = isFirst ? curve.bounds() : bounds.united(curve.bounds());
            isFirst = false;
        }
    return bounds;
}
