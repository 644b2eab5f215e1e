#pragma once

#include "zqMusicFilter.h"

/// The picture slides about and folds back at the edges.
class FilterSlide : public zqMusicFilter
{
public:
    explicit FilterSlide(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Slide B") : tr("Slide A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
