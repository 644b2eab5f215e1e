#pragma once

#include "zqMovingFilter.h"
#include "zqSpace.h"

#include <array>

/// A gyroscope whose three axes start and stop on the beat. B turns faster and nearer than A.
class Filter3dGyro : public zqMovingFilter
{
public:
    explicit Filter3dGyro(bool variantB);
    QString name() const override { return m_isB ? tr("3D Gyro B") : tr("3D Gyro A"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music) override;
    void apply(zqVertex& point) override;

private:
    struct Axis
    {
        void turnOn(float seconds);

        bool isTurning = false; ///< or comes to rest
        float angle = 0;
        float speed = 0; ///< turns a second, 0 while it stands
        zqFilterMath::Rotation turn;
    };

    Axis& nextAxis(bool isLively);

    bool m_isB;
    zqFilterMath::Perspective m_eye;
    zqFilterMath::FramePulse m_beat{1, 0};
    zqFilterMath::FramePulse m_wobbleX{0.091f, 0};
    zqFilterMath::FramePulse m_wobbleY{0.068f, 0};
    std::array<Axis, 3> m_axes;
    float m_shiftX = 0; ///< laser units
    float m_shiftY = 0;
};
