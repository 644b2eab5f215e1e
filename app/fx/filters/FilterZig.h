#pragma once

#include "zqMusicFilter.h"

/// Bends the picture to a moving zigzag while the music pushes.
class FilterZig : public zqMusicFilter
{
public:
    explicit FilterZig(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Zig B") : tr("Zig A"); }

private:
    bool m_isB;
};
