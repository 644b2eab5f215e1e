#pragma once

#include "zqMusicFilter.h"

/// A: waves run along each stroke. B: the whole picture shakes with the music.
class FilterZap : public zqMusicFilter
{
public:
    explicit FilterZap(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Shake") : tr("Wobble"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
