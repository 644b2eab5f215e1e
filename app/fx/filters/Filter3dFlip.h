#pragma once

#include "zqMusicFilter.h"

/// One full turn a cycle about an axis that chance picks. A: an axis in the picture; B: any, and close to the eye.
class Filter3dFlip : public zqMusicFilter
{
public:
    explicit Filter3dFlip(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("3D Flip B") : tr("3D Flip A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
