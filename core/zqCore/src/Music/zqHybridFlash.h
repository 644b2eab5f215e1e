#pragma once

#include "zqSelector.h"

#include <array>
#include <random>

class zqMusicManager;

/// 16 flashes that light up, change colour and take turns with the music.
class zqHybridFlash
{
public:
    static constexpr int Slots = 16;

    zqHybridFlash();

    /// Returns the last slot's hue.
    float process(const zqMusicManager* music);
    /// 0xRRGGBB of a slot (wrapped at 16), 0 while it is dark.
    int getColor(int pos) const;
    /// The same, but 0 when `count` lit slots numbered below `limit` come earlier in the order.
    int getColor(int pos, int limit, int count) const;

    std::array<int, Slots> order; ///< whose turn it is, a permutation of the slots
    std::array<float, Slots> brightness{}; ///< 0 to 1
    std::array<float, Slots> hue{}; ///< in turns
    std::array<float, Slots> saturation{}; ///< 0 to 1
    std::array<bool, Slots> lit;

private:
    void shuffleOnBeat(const zqMusicManager* music, float energy);
    bool coin();
    float random(); ///< 0 to 1

    std::array<zqSelector, Slots> m_optionSelectors;
    std::array<zqSelector, Slots> m_hueSelectors;
    std::array<int, Slots> m_colors{};
    int m_blocksSinceShuffle = 0;
    std::minstd_rand m_random; ///< its own: the shared source locks
};
