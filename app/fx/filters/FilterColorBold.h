#pragma once

#include "zqMusicFilter.h"

/// Pulls all colours towards one bold one that wanders on with the music.
class FilterColorBold : public zqMusicFilter
{
public:
    explicit FilterColorBold(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Color Bold B") : tr("Color Bold A"); }
    bool isMusicAware() const override { return m_isB; }

private:
    bool m_isB;
};
