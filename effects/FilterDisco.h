#pragma once

#include "zqMusicFilter.h"

#include <array>

/// Three by three floor tiles that flash in the colours of the music.
class FilterDisco : public zqMusicFilter
{
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Disco A"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    std::array<int, 9> m_colors{}; ///< 0xRRGGBB of each tile, 0 while it rests
};
