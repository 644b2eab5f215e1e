#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

/// Lays the picture on a turning globe. A turns one way, B the other and more slowly.
class Filter3dGlobe : public zqMovingFilter
{
public:
    explicit Filter3dGlobe(bool variantB)
        : m_isB(variantB)
        , m_eye(eye(variantB))
        , m_pulse(variantB ? 0.125f : 0.25f, 0)
    {
    }
    QString name() const override { return m_isB ? tr("3D Globe B") : tr("3D Globe A"); }

    /// Sees bodies of about the size of the picture, A from afar and B from near.
    static zqFilterMath::Perspective eye(bool isB);

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    bool m_isB;
    zqFilterMath::Perspective m_eye;
    zqFilterMath::FramePulse m_pulse;
    float m_longitude = 0; ///< of the picture's middle
};
