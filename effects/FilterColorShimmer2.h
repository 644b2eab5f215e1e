#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Glitters in other hues at strong moments of the music, and keeps the last of them until the next.
class FilterColorShimmer2 : public zqMusicFilter
{
    Q_OBJECT
    /// How far the hues jump.
    ZQ_RANGE_PROPERTY(float, colors, 1, 0.5f, 2)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Shimmer B"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isStrong = false;
    float m_amount = 0; ///< 0.5 to 1, with the volume
    float m_jump = 0; ///< turns of hue
};
