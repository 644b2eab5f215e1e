#pragma once

#include "FilterStencil.h"

#include <array>

/// Two turning sectors: coloured, or dark around them.
class FilterSector : public FilterStencil
{
public:
    explicit FilterSector(bool coloured)
        : m_isColoured(coloured)
    {
    }
    QString name() const override { return m_isColoured ? tr("Color Sector") : tr("Sector"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqEffectMusic& music) override;
    bool isVisible(float x, float y) const override;
    void onVisible(zqVertex& point) const override;
    void onInvisible(zqVertex& point) const override;

private:
    struct Sector
    {
        float middle = 0; ///< turns
        float width = 0;
    };

    bool m_isColoured;
    std::array<Sector, 2> m_sectors;
};
