#pragma once

#include "zqMusicFilter.h"

#include <array>

/// Floor tiles that flash in the colours of the music. A: three by three; B: four by four, dark while they rest.
class FilterDisco : public zqMusicFilter
{
public:
    explicit FilterDisco(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Disco B") : tr("Disco A"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    bool m_isB;
    std::array<int, 16> m_colors{}; ///< 0xRRGGBB of each tile, 0 while it rests
};
