#pragma once

#include "zqRandomGenerator.h"
#include "zqVec2.h"

#include <array>

/// The colours of one ship, plane or boss: its pictures number theirs, and each of these numbers has taken a shade of
/// its kind by chance, so that no two planes of a squadron look quite alike. Draw with `std::ref` of it.
class zqLaserAceShades
{
public:
    using Palette = std::array<unsigned, 6>;
    static constexpr Palette Greens{0x00FF00, 0x00FF40, 0x30FF00, 0x40FF00, 0x00FF20, 0x00FF60};
    /// Of the planes with two engines.
    static constexpr Palette Camouflage{0x00FF00, 0x80FF00, 0xFFA000, 0x00FF40, 0xA0FF40, 0x40FF00};

    explicit zqLaserAceShades(const Palette& palette)
    {
        for (unsigned& color : m_colors)
            color = pick(palette);
    }

    /// Any other colour of the picture stays.
    unsigned operator()(unsigned color, const zqVec2& /*place*/) const
    {
        return color < m_colors.size() ? m_colors[color] : color;
    }

private:
    std::array<unsigned, 7> m_colors{}; ///< #000000 to #000006
};
