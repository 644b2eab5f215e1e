#include "Filter3dTwist.h"

static constexpr float TwistBpmA = 10;
static constexpr float TwistBpmB = 16;
static constexpr float TwistBpmC = 8;
static constexpr float TwistStrongRhythm = 0.5f;
static constexpr float MostSwing = 0.665f; ///< turns
static constexpr auto TwistEye = zqSpace::eyeAt(1.5f);

Filter3dTwist::Filter3dTwist(bool variantB)
    : m_isB(variantB)
{
    m_pulse.wrapLimit = 1.5f;
}

void Filter3dTwist::advance(float seconds, const zqMusic& music)
{
    m_pulse.rate = beatRate(m_isB ? TwistBpmB : TwistBpmA);
    m_pulse.wrapAtOne = !m_isB || music.rhythm > TwistStrongRhythm;
    m_pulse.update(seconds);
    const float phase = clamp01(m_pulse.phase);
    m_twist = m_isB ? zqFilterMath::cosine01((float(m_pulse.cycleCount) + phase) / 2) : phase;
}

void Filter3dTwist::apply(zqVertex& point)
{
    const float x = point.x();
    const float turns = m_isB ? 1 - zqFilterMath::cosine01(clamp01(m_twist - x / 8)) : m_twist + x / 4;
    float y = point.y();
    float z = 0;
    zqFilterMath::Rotation(turns).apply(y, z);
    TwistEye.apply(point, x, y, z);
}

void Filter3dTwist2::advance(float seconds, const zqMusic&)
{
    m_pulse.rate = beatRate(TwistBpmC);
    m_pulse.update(seconds);
    m_lower = MostSwing * zqFilterMath::cosine(m_pulse.phase);
    m_upper = MostSwing * zqFilterMath::cosine(m_pulse.phase - 0.25f);
}

void Filter3dTwist2::apply(zqVertex& point)
{
    float x = point.x();
    float z = 0;
    const float height = (point.y() + 1) / 2;
    zqFilterMath::Rotation(m_lower + (m_upper - m_lower) * height).apply(x, z);
    TwistEye.apply(point, x, point.y(), z);
}
