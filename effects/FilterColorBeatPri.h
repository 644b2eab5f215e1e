#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// A: colours become pure on the beat. B: they are pure and wash out on it.
class FilterColorBeatPri : public zqMusicFilter
{
public:
    explicit FilterColorBeatPri(bool variantB);
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Color Beat Saturate B") : tr("Color Beat Saturate A"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    zqFilterMath::PulseDecay m_beat;
    float m_purity = 1; ///< 1 leaves the colours, below 0 the weak channels exceed the strong ones
};
