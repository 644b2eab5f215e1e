#include "Filter3dTumble.h"

static constexpr float QuietEnergy = 0.45f;
static constexpr float MostKick = 4;
static constexpr float TumbleDepth = 0.0625f;
static constexpr float TumbleLitFrom = 0.01f;

static constexpr zqFilterMath::Perspective tumbleEye()
{
    zqFilterMath::Perspective eye = zqSpace::eyeAt(2.25f, 2);
    eye.dimByDistance = true;
    eye.dimLinear = false;
    eye.dimCeiling = 2;
    return eye;
}
static constexpr zqFilterMath::Perspective TumbleEye = tumbleEye();

void Filter3dTumble::advance(float seconds, const zqMusic& music)
{
    m_energy = clamp01(music.energy() - QuietEnergy);
    m_beat.update(seconds, m_energy);
    m_pulse.update(seconds);
    const float turned = clamp01(m_pulse.phase);
    m_turn = zqFilterMath::Rotation(m_isB ? turned : -turned);
}

void Filter3dTumble::apply(zqVertex& point)
{
    const bool isLit = zqFilterMath::vertColorMax(point) >= TumbleLitFrom;
    float y = point.y();
    float z = m_isB ? kickedDepth(isLit) : isLit ? -TumbleDepth : TumbleDepth;
    m_turn.apply(z, y);
    TumbleEye.apply(point, point.x(), y, z);
}

/// The dark points between two strokes draw the next one's kick.
float Filter3dTumble::kickedDepth(bool isLit)
{
    if (isLit)
        return clamp01(m_beat.value * 1.3f - 0.15f) * m_kick * TumbleDepth;
    m_kick = MostKick * m_energy * (2 * zqFilterMath::rand01() - 1);
    return 0;
}
