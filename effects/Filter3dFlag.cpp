#include "Filter3dFlag.h"

static constexpr float FlagWaves = 3;
static constexpr float FlagAmplitude = 1.0f / 26;
static constexpr float FlagLength = 2.5f;
static constexpr float MostPitch = 0.0101f * 0.75f; ///< turns
static constexpr float MostRoll = 0.0141f;
static constexpr float Pole = 1; ///< height of the flag's lower edge above the joint that it pitches and rolls on
static constexpr float ShiftX = -0.64f;
static constexpr float ShiftY = -1.44f;
static constexpr auto FlagEye = zqSpace::eyeAt(1.275f, 2.1f);

void Filter3dFlag::advance(float seconds, const zqMusic&)
{
    for (auto* pulse : {&m_redraw, &m_wave, &m_pitching, &m_rolling})
        pulse->update(seconds);
    if (m_redraw.pulsed)
        m_curve.set(FlagWaves, 1 - m_wave.phase, FlagAmplitude, 0);
    m_pitch = zqFilterMath::Rotation(zqFilterMath::cosine(m_pitching.phase) * MostPitch);
    m_roll = zqFilterMath::Rotation(zqFilterMath::cosine01(m_rolling.phase) * MostRoll);
}

void Filter3dFlag::apply(zqVertex& point)
{
    float x;
    float z;
    m_curve.at((point.x() + 1) / 2, x, z);
    x *= FlagLength;
    z *= FlagLength;
    float y = clamp01((point.y() + 1) / 2) + Pole;
    m_pitch.apply(y, z);
    m_roll.apply(y, x);
    FlagEye.apply(point, x + ShiftX, y + ShiftY, z);
}
