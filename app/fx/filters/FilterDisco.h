#pragma once

#include "zqMusicFilter.h"

/// Floor tiles that flash in the colours of the music. A: three by three; B: four by four, dark while they rest.
class FilterDisco : public zqMusicFilter
{
public:
    explicit FilterDisco(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Disco B") : tr("Disco A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
