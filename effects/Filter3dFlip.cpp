#include "Filter3dFlip.h"

static constexpr float FlipBpmA = 30;
static constexpr float FlipBpmB = 10;
static constexpr float FlipLively = 0.4f;

static zqFilterMath::Perspective flipEye(bool isB)
{
    zqFilterMath::Perspective eye = isB ? zqSpace::eyeAt(1.25f) : zqSpace::eyeAt(8, 7);
    eye.dimByDistance = eye.dimLinear = isB;
    if (isB)
        eye.dimReference = 1.33f;
    return eye;
}

Filter3dFlip::Filter3dFlip(bool variantB)
    : m_isB(variantB)
    , m_eye(flipEye(variantB))
{
    m_pulse.wrapLimit = 1.5f;
}

void Filter3dFlip::advance(float seconds, const zqMusic& music)
{
    if (m_pulse.pulsed)
        m_pulse.rate = beatRate(m_isB ? FlipBpmB : FlipBpmA);
    m_pulse.wrapAtOne = m_isB || music.isLively(FlipLively);
    m_pulse.update(seconds);
    if (m_pulse.pulsed) {
        m_axis = zqFilterMath::Rotation(zqFilterMath::rand01());
        if (m_isB)
            m_tilt = zqFilterMath::Rotation((1 + zqFilterMath::rand01()) * 0.33f);
    }
    m_turn = zqFilterMath::Rotation(clamp01(m_pulse.phase));
}

void Filter3dFlip::apply(zqVertex& point)
{
    float x = point.x();
    float y = point.y();
    float z = 0;
    m_axis.apply(x, y);
    m_tilt.apply(y, z);
    m_turn.apply(x, z);
    m_tilt.revert(y, z);
    m_axis.revert(x, y);
    m_eye.apply(point, x, y, z);
}
