#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// Turns the picture about its upright axis with the beat, there and back with a rest between.
class Filter3dSpin : public zqMovingFilter
{
public:
    Filter3dSpin();
    QString name() const override { return tr("3D Spin"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    zqFilterMath::FramePulse m_pulse{1, 0}; ///< cycles: there, rest, back, rest
    zqFilterMath::Rotation m_turn;
};
