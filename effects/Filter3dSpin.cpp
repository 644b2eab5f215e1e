#include "Filter3dSpin.h"

static constexpr float SpinBpm = 15;
static constexpr float RestSpeed = 4;
static constexpr float SpinLively = 0.4f;
static constexpr auto SpinEye = zqSpace::eyeAt(1.5f);

Filter3dSpin::Filter3dSpin()
{
    m_pulse.wrapLimit = 2;
    m_pulse.cycleModulo = 4;
}

void Filter3dSpin::advance(float seconds, const zqMusic& music)
{
    const bool rests = m_pulse.cycleCount % 2;
    m_pulse.rate = beatRate(SpinBpm) * (rests ? RestSpeed : 1);
    m_pulse.wrapAtOne = music.isLively(SpinLively); // quiet music holds each pose for longer
    m_pulse.update(seconds);

    static constexpr float Directions[] = {1, 0, -1, 0};
    const float eased = 1 - zqFilterMath::cosine01(clamp01(m_pulse.phase) / 2);
    m_turn = zqFilterMath::Rotation(Directions[m_pulse.cycleCount] * eased);
}

void Filter3dSpin::apply(zqVertex& point)
{
    float x = point.x();
    float z = 0;
    m_turn.apply(x, z);
    SpinEye.apply(point, x, point.y(), z);
}
