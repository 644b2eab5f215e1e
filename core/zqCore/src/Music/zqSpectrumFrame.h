#pragma once

#include <array>

class zqSoundData;

/// One sound block reduced to the energies of 8 octave bands, from 30 Hz to 15 kHz.
struct zqSpectrumFrame
{
    static constexpr int Bands = 8;

    std::array<float, Bands> energies{};

    void update(const zqSoundData* data);
    /// Weights for a mean of the energies: tilt 0 favours the low bands, 1 the high ones.
    static std::array<float, Bands> tiltWeights(float tilt);
    float energy(const std::array<float, Bands>& weights) const;
};
