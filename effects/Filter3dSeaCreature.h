#pragma once

#include "zqMovingFilter.h"
#include "zqSineCurve.h"
#include "zqSpace.h"

/// The bell of a jellyfish that pulses and drifts with the tempo.
class Filter3dSeaCreature : public zqMovingFilter
{
public:
    QString name() const override { return tr("3D Jellyfish"); }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    /// A swing that takes eight beats of a tempo.
    float drift(zqFilterMath::FramePulse& pulse, float seconds, float preferredBpm);

    zqFilterMath::FramePulse m_redraw{180, 0}; ///< of the curve
    zqFilterMath::FramePulse m_wave{1, 0};
    zqFilterMath::FramePulse m_driftX{1, 0};
    zqFilterMath::FramePulse m_driftY{1, 0};
    zqFilterMath::FramePulse m_driftZ{1, 0};
    zqFilterMath::FramePulse m_nodding{1, 0};
    zqFilterMath::FramePulse m_swaying{1, 0};
    zqSineCurve m_bell; ///< from its top to its rim
    zqFilterMath::Rotation m_nod;
    zqFilterMath::Rotation m_sway;
    float m_shiftX = 0; ///< laser units
    float m_shiftY = 0;
    float m_shiftZ = 0;
};
