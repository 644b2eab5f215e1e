#pragma once

#include "zqMusicFilter.h"

/// A: waves run along each stroke. B: the whole picture shakes with the music.
class FilterZap : public zqMusicFilter
{
public:
    explicit FilterZap(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Shake") : tr("Wobble"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    void wobble(zqVertex& point);
    void shake(zqVertex& point) const;

    bool m_isB;
    float m_phase = 0; ///< turns, up to 2
    float m_step = 0; ///< turns a point
    float m_radius = 0; ///< of the shaking, laser units
    float m_lastX = 0;
    float m_lastY = 0;
    float m_acrossX = 0; ///< unit vector across the stroke
    float m_acrossY = 0;
};
