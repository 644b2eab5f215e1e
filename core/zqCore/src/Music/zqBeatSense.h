#pragma once

#include <array>
#include <vector>

class zqSoundData;

/// Says how well beats fit the music, as one who listens would. Learned from songs whose beats are known, see
/// tools/beats.
namespace zqBeatSense {
constexpr int Bands = 26; ///< a third of an octave each
constexpr int Parts = 8; ///< of a beat
constexpr int FewestBeats = 2;
constexpr int MostBeats = 12;

/// How loud a block is in each band; 0 in silence.
using Levels = std::array<float, Bands>;
Levels levels(const zqSoundData& data);

/// Of two neighbouring bands each: the mean levels, then how fast they rise on the mean.
using Part = std::array<float, Bands>;

/// The likelier the beats, the larger; differences are log odds.
/// @param parts of the last beats, the oldest first: 8 of each
float fit(const std::vector<Part>& parts);
} // namespace zqBeatSense
