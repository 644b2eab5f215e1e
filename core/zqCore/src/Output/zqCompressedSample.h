#pragma once

#include <cstdint>

class zqVertex;

/// The 8-byte device sample: four little-endian words. Coordinates have 12 bits, x runs backwards.
struct zqCompressedSample
{
    uint16_t greenRed = 0; ///< green in the high byte, red in the low one
    uint16_t blue = 0;
    uint16_t x = 0; ///< 4095 at the left border to 0 at the right
    uint16_t y = 0; ///< 0 at the bottom to 4095 at the top

    zqCompressedSample() = default;
    explicit zqCompressedSample(const zqVertex& point);

    /// The same place without light.
    zqCompressedSample dark() const
    {
        zqCompressedSample sample = *this;
        sample.greenRed = sample.blue = 0;
        return sample;
    }
    bool isDark() const { return greenRed == 0 && blue == 0; }
};
static_assert(sizeof(zqCompressedSample) == 8);
