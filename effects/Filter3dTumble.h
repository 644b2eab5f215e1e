#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// Turns the picture head over heels. In B the beat kicks each stroke out of the plane.
class Filter3dTumble : public zqMovingFilter
{
public:
    explicit Filter3dTumble(bool variantB)
        : m_isB(variantB)
    {
    }
    QString name() const override { return m_isB ? tr("3D Tumble B") : tr("3D Tumble A"); }
    bool isMusicAware() const override { return m_isB; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    float kickedDepth(bool isLit);

    bool m_isB;
    zqFilterMath::FramePulse m_pulse{0.25f, 0};
    zqFilterMath::Rotation m_turn;
    zqFilterMath::PulseDecay m_beat{0, 2, 2};
    float m_energy = 0; ///< of the music, 0 to 1
    float m_kick = 0; ///< of the current stroke, -4 to 4
};
