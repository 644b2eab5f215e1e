#pragma once

#include "zqMusicFilter.h"

/// Winds the picture up from the middle outwards after one beat, and unwinds it after the next.
class FilterSpiral : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Spiral"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    int m_current = 1; ///< place in the table of turns
    int m_last = 0;
    bool m_isUnwinding = false;
    bool m_wasOnBeat = false;
    float m_inner = 0; ///< turns of the picture behind the sweep
    float m_outer = 0; ///< and before it
    float m_sweep = 0; ///< where it stands in the middle, from 1 down
};
