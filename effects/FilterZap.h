#pragma once

#include "zqMusicFilter.h"

/// A: waves crawl along each stroke. B: the whole picture shakes with the music.
class FilterZap : public zqMusicFilter
{
public:
    explicit FilterZap(bool variantB)
        : m_isB(variantB)
    {
    }
    void beginFrame() override;
    void beginPass() override { m_phase = m_start; }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Shake") : tr("Wobble"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    void wobble(zqVertex& point);

    bool m_isB;
    float m_turns = 0; ///< where the next frame begins
    /// @name Of the waves, in turns
    float m_start = 0; ///< in this frame
    float m_phase = 0; ///< at this point
    float m_step = 0; ///< from point to point
    /// @name Of the shaking, in laser units
    float m_radius = 0;
    float m_shakeX = 0; ///< of this picture
    float m_shakeY = 0;
    /// @name
    float m_lastX = 0;
    float m_lastY = 0;
    float m_acrossX = 0; ///< unit vector across the stroke
    float m_acrossY = 0;
};
