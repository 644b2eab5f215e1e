#pragma once

#include "FilterStencil.h"

#include <array>

/// Two turning sectors: coloured, or dark around them.
class FilterSector : public FilterTwoHues
{
public:
    explicit FilterSector(bool coloured);
    QString name() const override { return m_isColoured ? tr("Color Sector") : tr("Sector"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;
    bool isVisible(float x, float y) const override;

private:
    struct Sector
    {
        float middle = 0; ///< turns
        float width = 0;
    };

    std::array<Sector, 2> m_sectors;
};
