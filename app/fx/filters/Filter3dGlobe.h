#pragma once

#include "zqMusicFilter.h"

/// Lays the picture on a turning globe. A turns one way, B the other.
class Filter3dGlobe : public zqMusicFilter
{
public:
    explicit Filter3dGlobe(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("3D Globe B") : tr("3D Globe A"); }

private:
    bool m_isB;
};
