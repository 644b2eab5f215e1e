#pragma once

#include "zqMusicFilter.h"
#include "zqPlasmaNebula.h"

/// Hot air: clouds bend the picture, or exchange its colours. Kinds 0 to 3 differ in their clouds.
class FilterMirage : public zqMusicFilter
{
public:
    FilterMirage(int kind, bool coloured);
    void process(zqVertex& point) override;
    QString name() const override;
    bool isMusicAware() const override { return true; }

private:
    void bend(zqVertex& point) const;
    void exchangeColors(zqVertex& point) const;
    void drift(const zqMusic& music);

    int m_kind;
    bool m_isColoured;
    float m_depth = 0; ///< phases of the clouds
    float m_scroll = 0;
    zqPlasmaNebula m_right; ///< where each pushes the picture
    zqPlasmaNebula m_left;
    zqPlasmaNebula m_up;
    zqPlasmaNebula m_down;
};
