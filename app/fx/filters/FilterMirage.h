#pragma once

#include "zqMusicFilter.h"

/// Hot air: clouds bend the picture, or exchange its colours. Kinds 0 to 3 differ in their clouds.
class FilterMirage : public zqMusicFilter
{
public:
    FilterMirage(int kind, bool coloured)
        : m_kind(kind)
        , m_isColoured(coloured)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override;
    bool isMusicAware() const override { return true; }

private:
    int m_kind;
    bool m_isColoured;
};
