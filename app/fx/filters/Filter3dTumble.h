#pragma once

#include "zqMusicFilter.h"

/// Turns the picture head over heels. In B the beat kicks each stroke out of the plane.
class Filter3dTumble : public zqMusicFilter
{
public:
    explicit Filter3dTumble(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("3D Tumble B") : tr("3D Tumble A"); }
    bool isMusicAware() const override { return m_isB; }

private:
    bool m_isB;
};
