#include "Filter3dGlobe.h"

static constexpr float TurnsPerUnit = 0.2f; ///< of the picture on the globe
static constexpr float WidthA = 1.25f;

zqFilterMath::Perspective Filter3dGlobe::eye(bool isB)
{
    zqFilterMath::Perspective eye = isB ? zqSpace::eyeAt(3.25f, 3) : zqSpace::eyeAt(4.5f, 4);
    eye.dimReference = isB ? 3 : 4.25f;
    eye.dimFloor = 0.75f;
    eye.dimCeiling = 1.25f;
    eye.dimByDistance = isB;
    eye.dimLinear = !isB;
    return eye;
}

void Filter3dGlobe::advance(float seconds, const zqMusic&)
{
    m_pulse.update(seconds);
    m_longitude = m_isB ? -m_pulse.phase : m_pulse.phase;
}

void Filter3dGlobe::apply(zqVertex& point)
{
    const float longitude = m_longitude + point.x() * TurnsPerUnit * (m_isB ? 1 : WidthA);
    float x = 0;
    float y = 0;
    float z = 1;
    zqFilterMath::Rotation(point.y() * TurnsPerUnit).apply(z, y);
    zqFilterMath::Rotation(longitude).apply(x, z);
    m_eye.apply(point, x, y, z);
}
