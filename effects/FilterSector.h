#pragma once

#include "FilterStencil.h"

#include <array>

/// Two turning sectors of another hue.
class FilterSector : public FilterTwoHues
{
public:
    FilterSector();
    QString name() const override { return tr("Color Sector"); }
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
