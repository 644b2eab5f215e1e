#pragma once

#include "zqMovingFilter.h"
#include "zqSineCurve.h"
#include "zqSpace.h"

/// A flag in the wind.
class Filter3dFlag : public zqMovingFilter
{
public:
    QString name() const override { return tr("3D Flag"); }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    zqFilterMath::FramePulse m_redraw{180, 0}; ///< of the curve
    zqFilterMath::FramePulse m_wave{0.25f, 0};
    zqFilterMath::FramePulse m_pitching{0.082828f, 0};
    zqFilterMath::FramePulse m_rolling{0.062626f, 0};
    zqSineCurve m_curve; ///< the flag seen from above
    zqFilterMath::Rotation m_pitch;
    zqFilterMath::Rotation m_roll;
};
