#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// Squeezes the picture and bends it to a moving zigzag: while the music pushes (A), or anew with each beat (B).
class FilterZig : public zqMusicFilter
{
public:
    explicit FilterZig(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Zig B") : tr("Zig A"); }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    float m_phase = 0; ///< turns
    zqFilterMath::PulseDecay m_push{0, 7.5f, 1}; ///< of the music, which by itself comes and goes from block to block
    float m_squeeze = 0; ///< 0 to 0.5
};
