#include "Filter3dColumn.h"

static constexpr auto ColumnEye = zqSpace::eyeAt(2.5f);

void Filter3dColumn::advance(float seconds, const zqMusic&)
{
    m_turning.update(seconds);
    m_breathing.update(seconds);
    m_narrowness = 2 - zqFilterMath::cosine01(m_breathing.phase);
}

void Filter3dColumn::apply(zqVertex& point)
{
    float x = 0;
    float z = -1 / m_narrowness;
    zqFilterMath::Rotation(m_turning.phase + point.x() / 3 * m_narrowness).apply(x, z);
    ColumnEye.apply(point, x, 2 * point.y(), z);
}
