#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// One full turn a cycle about an axis that chance picks. A: an axis in the picture; B: any, and close to the eye.
class Filter3dFlip : public zqMovingFilter
{
public:
    explicit Filter3dFlip(bool variantB);
    QString name() const override { return m_isB ? tr("3D Flip B") : tr("3D Flip A"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    bool m_isB;
    zqFilterMath::Perspective m_eye;
    zqFilterMath::FramePulse m_pulse{1, 0};
    zqFilterMath::Rotation m_axis; ///< in the plane of the picture
    zqFilterMath::Rotation m_tilt; ///< of the axis out of that plane
    zqFilterMath::Rotation m_turn;
};
