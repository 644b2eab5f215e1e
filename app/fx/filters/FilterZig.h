#pragma once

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
    float m_squeeze = 0; ///< 0 to 0.5
};
