#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// The picture slides round the faces of a rolling cube. A: a face a cycle; B: in four beats, half a roll, the slide
/// and the rest of the roll.
class Filter3dCube : public zqMovingFilter
{
public:
    explicit Filter3dCube(bool variantB);
    QString name() const override { return m_isB ? tr("3D Cube B") : tr("3D Cube A"); }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    bool m_isB;
    zqFilterMath::FramePulse m_pulse{1, 0};
    bool m_isUpright = false; ///< rolls up or down, not to a side
    float m_slide = 0; ///< laser units along the roll, -2 to 2
    zqFilterMath::Rotation m_roll;
};
