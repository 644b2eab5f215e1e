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
};
static_assert(sizeof(zqCompressedSample) == 8);
