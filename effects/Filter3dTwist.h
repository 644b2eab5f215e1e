#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// Twists the picture like a ribbon along its length. A turns on and on; in B a twist runs through and unwinds.
class Filter3dTwist : public zqMovingFilter
{
public:
    explicit Filter3dTwist(bool variantB);
    QString name() const override { return m_isB ? tr("3D Twist B") : tr("3D Twist A"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    bool m_isB;
    zqFilterMath::FramePulse m_pulse{1, 0};
    float m_twist = 0; ///< in the middle of the picture; A: turns, B: how far it has run, 0 to 1
};

/// Swings the upper and the lower edge against each other.
class Filter3dTwist2 : public zqMovingFilter
{
public:
    QString name() const override { return tr("3D Twist C"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    zqFilterMath::FramePulse m_pulse{1, 0};
    float m_lower = 0; ///< turns of the two edges
    float m_upper = 0;
};
