#pragma once

#include "FilterStencil.h"

/// Two turning sectors: coloured, or dark around them.
class FilterSector : public FilterStencil
{
public:
    explicit FilterSector(bool coloured)
        : m_isColoured(coloured)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isColoured ? tr("Color Sector") : tr("Sector"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isColoured;
};
