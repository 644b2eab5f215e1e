#pragma once

#include "zqMusicFilter.h"

/// A gyroscope whose three axes start and stop on the beat.
class Filter3dGyro : public zqMusicFilter
{
public:
    explicit Filter3dGyro(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("3D Gyro B") : tr("3D Gyro A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
