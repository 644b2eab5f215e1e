#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// Wraps the picture around a turning column that breathes.
class Filter3dColumn : public zqMovingFilter
{
public:
    QString name() const override { return tr("3D Column"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    zqFilterMath::FramePulse m_turning{0.25f, 0};
    zqFilterMath::FramePulse m_breathing{0.0625f, 0};
    float m_narrowness = 1; ///< 1 for a column as wide as the beam's square, 2 for half of it
};
