#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// A carpet that flies over hills; its valleys are dark.
class Filter3dBumpy : public zqMovingFilter
{
public:
    Filter3dBumpy();
    QString name() const override { return tr("3D Magic Carpet"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    zqFilterMath::GridNoise m_hills;
    zqFilterMath::GridNoise m_bumps;
    zqFilterMath::FramePulse m_flight{1, 0}; ///< a cycle passes all hills
    zqFilterMath::FramePulse m_swayX{1, 0};
    zqFilterMath::FramePulse m_swayY{1, 0};
    float m_shiftX = 0; ///< laser units
    float m_shiftY = 0;
};
