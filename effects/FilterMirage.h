#pragma once

#include "zqMusicFilter.h"
#include "zqPlasmaNebula.h"
#include "zqPointCounter.h"

/// Hot air: clouds bend the picture, or exchange its colours.
class FilterMirage : public zqMusicFilter
{
public:
    explicit FilterMirage(bool coloured);
    void process(zqVertex& point) override;
    QString name() const override { return m_isColoured ? tr("Color Plasma") : tr("Mirage"); }
    bool isMusicAware() const override { return true; }

private:
    void bend(zqVertex& point) const;
    void exchangeColors(zqVertex& point) const;
    void drift(const zqMusic& music);

    bool m_isColoured;
    float m_depth = 0; ///< phases of the clouds
    float m_scroll = 0;
    zqPlasmaNebula m_right; ///< where each pushes the picture
    zqPlasmaNebula m_left;
    zqPlasmaNebula m_up;
    zqPlasmaNebula m_down;
    zqPointCounter m_stepCounter{501};
};
