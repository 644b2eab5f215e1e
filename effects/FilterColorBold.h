#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// Pulls all colours towards one bold one that wanders on, and jumps at strong moments of the music.
class FilterColorBold : public zqMusicFilter
{
public:
    explicit FilterColorBold(bool variantB);
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Color Bold B") : tr("Color Bold A"); }
    bool isMusicAware() const override { return m_isB; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    zqFilterMath::TickDynamic m_tick; ///< a loud moment after a long while
    zqFilterMath::CycleWithJump m_cycle; ///< red, green, blue
};
