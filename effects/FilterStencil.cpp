#include "FilterStencil.h"

#include "zqColorUtil.h"

static constexpr float CircleArea = 0.9801f; ///< squared radius

bool FilterStencil::isVisible(float x, float y) const
{
    return x * x + y * y <= CircleArea;
}

void FilterStencil::process(zqVertex& point)
{
    hear();
    const bool isInside = isVisible(point.x(), point.y());
    if (isInside != m_wasVisible)
        stopAtBorder(point);
    if (isInside)
        onVisible(point);
    else
        onInvisible(point);
    m_wasVisible = isInside;
    m_lastX = point.x();
    m_lastY = point.y();
}

void FilterStencil::stopAtBorder(zqVertex& point) const
{
    const float dx = point.x() - m_lastX;
    const float dy = point.y() - m_lastY;
    point.x() = m_lastX;
    point.y() = m_lastY;
    for (const float way : {0.875f, 0.625f, 0.375f, 0.125f}) {
        const float x = m_lastX + way * dx;
        const float y = m_lastY + way * dy;
        if (isVisible(x, y) == m_wasVisible) {
            point.x() = x;
            point.y() = y;
            return;
        }
    }
}

void FilterTwoHues::onVisible(zqVertex& point) const
{
    zqColorUtil::hueSet(point.r(), point.g(), point.b(), m_inside);
}

void FilterTwoHues::onInvisible(zqVertex& point) const
{
    zqColorUtil::hueSet(point.r(), point.g(), point.b(), m_outside);
}
