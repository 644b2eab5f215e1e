#include "zqBezierCurveObject.h"

int zqBezierCurveObject::totalPoints() const
{
    unsigned curves = 0;
    for (const zqBezierPath& path : m_paths)
        curves += path.size();
    return int(curves);
}

void zqBezierCurveObject::add(const std::vector<zqBezierPath>& paths)
{
    m_paths.insert(m_paths.end(), paths.begin(), paths.end());
    m_isDimKnown = false;
}

void zqBezierCurveObject::setUnitedCoordinates(bool united)
{
    if (m_isUnited == united)
        return;
    m_isUnited = united;
    if (united) {
        translate({1, 1});
        scale(0.5f);
    } else {
        scale(2);
        translate({-1, -1});
    }
}

const zqRect& zqBezierCurveObject::dim() const
{
    if (!m_isDimKnown)
        m_dim = zqBezierPath::bounds(m_paths);
    m_isDimKnown = true;
    return m_dim;
}

void zqBezierCurveObject::translate(const zqVec2& by)
{
    for (zqBezierPath& path : m_paths)
        path.translate(by);
    m_dim = {m_dim.left() + by.x, m_dim.bottom() + by.y, m_dim.width(), m_dim.height()};
}

void zqBezierCurveObject::scale(float x, float y)
{
    for (zqBezierPath& path : m_paths)
        path.scale(x, y);
    m_isDimKnown = false;
}

void zqBezierCurveObject::rotate(float radians)
{
    for (zqBezierPath& path : m_paths)
        path.rotate(radians);
    m_isDimKnown = false;
}

void zqBezierCurveObject::moveTo(const zqVec2& point)
{
    translate(point - zqVec2(dim().left(), dim().bottom()));
}

void zqBezierCurveObject::colorize(unsigned color)
{
    for (zqBezierPath& path : m_paths) {
        path.setColor(color);
        path.setGradient({});
    }
}
