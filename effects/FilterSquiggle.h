#pragma once

#include "zqMusicFilter.h"

/// Draws every stroke as a chain of small loops. A: all one way round, of a size that breathes with the beat. B: they
/// change direction.
class FilterSquiggle : public zqMusicFilter
{
public:
    explicit FilterSquiggle(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Scramble") : tr("Squiggle"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    float m_phase = 0; ///< turns, up to 2
    float m_step = 0; ///< turns a point
    float m_radius = 0; ///< laser units
};
