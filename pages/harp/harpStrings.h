#pragma once

#include <cstdint>

/// The strings of the harp and their notes.
namespace harp {
/// C major over one octave, or all half tones.
constexpr int stringCount(bool isMajorScale)
{
    return isMajorScale ? 8 : 13;
}

/// MIDI note of string `index`; 24 is a C.
constexpr uint8_t noteOf(int index, bool isMajorScale)
{
    constexpr uint8_t MajorScale[] = {24, 26, 28, 29, 31, 33, 35, 36};
    return isMajorScale ? MajorScale[index] : uint8_t(25 + index);
}
} // namespace harp
