#include "Filter3dBumpy.h"

static constexpr float BumpyBpm = 7;
static constexpr float SightShare = 1.0f / 16; ///< of the landscape that a laser unit shows
static constexpr float Width = 1.125f;
static constexpr float BumpyLength = 1.58203125f;
static constexpr float Lift = 0.625f;
static constexpr float Distance = 0.25f;

static const zqFilterMath::Rotation LeaningBack(0.13125f);

static constexpr zqFilterMath::Perspective bumpyEye()
{
    zqFilterMath::Perspective eye = zqSpace::eyeAt(1.45f);
    eye.dimReference = 1.5f;
    return eye;
}
static constexpr zqFilterMath::Perspective BumpyEye = bumpyEye();

Filter3dBumpy::Filter3dBumpy()
{
    m_hills.init(8);
    m_hills.noise(1);
    m_bumps.init(25);
    m_bumps.noise(0.25f);
    m_bumps.noise(0.25f);
}

void Filter3dBumpy::advance(float seconds, const zqMusic&)
{
    m_flight.rate = beatRate(BumpyBpm);
    m_swayX.rate = m_flight.rate / 2;
    m_swayY.rate = m_flight.rate / 8;
    for (auto* pulse : {&m_flight, &m_swayX, &m_swayY})
        pulse->update(seconds);
    m_shiftX = zqFilterMath::cosine(m_swayX.phase - 0.25f) / 16;
    m_shiftY = zqFilterMath::cosine(m_swayY.phase - 0.25f) / 24;
}

void Filter3dBumpy::apply(zqVertex& point)
{
    const float u = 0.5f + point.x() * SightShare;
    const float v = 0.5f + point.y() * SightShare + m_flight.phase;
    const float height = m_hills.get(u, v) + m_bumps.get(u, v);

    float y = point.y() * BumpyLength;
    float z = height / 2;
    LeaningBack.apply(y, z);
    BumpyEye.apply(point, point.x() * Width + m_shiftX, y + Lift + m_shiftY, z + Distance);
    zqFilterMath::VertexColorScale(point, clamp01(4 * height));
}
