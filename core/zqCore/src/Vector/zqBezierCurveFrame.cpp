#include "zqBezierCurveFrame.h"

zqRect zqBezierCurveFrame::dim() const
{
    zqRect bounds;
    bool isFirst = true;
    for (const zqBezierCurveObject& object : m_objects) {
        if (object.totalPoints() == 0)
            continue;
        bounds = isFirst ? object.dim() : bounds.united(object.dim());
        isFirst = false;
    }
    return bounds;
}

void zqBezierCurveFrame::translate(const zqVec2& by)
{
    for (zqBezierCurveObject& object : m_objects)
        object.translate(by);
}

void zqBezierCurveFrame::rotate(float radians)
{
    for (zqBezierCurveObject& object : m_objects)
        object.rotate(radians);
}

void zqBezierCurveFrame::scale(float factor)
{
    for (zqBezierCurveObject& object : m_objects)
        object.scale(factor);
}

void zqBezierCurveFrame::colorize(unsigned color)
{
    for (zqBezierCurveObject& object : m_objects)
        object.colorize(color);
}
