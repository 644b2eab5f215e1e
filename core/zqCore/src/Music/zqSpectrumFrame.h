#pragma once

#include <array>

class zqSoundData;

/// One sound block reduced to the energies of 8 octave bands, from 30 Hz to 15 kHz.
struct zqSpectrumFrame
{
    static constexpr int Bands = 8;

    std::array<float, Bands> energies{};

    void update(const zqSoundData* data);
    /// Weighted mean of the energies: tilt 0 favours the low bands, 1 the high ones.
    float getEnergyScaled(float tilt) const { return energy(tiltWeights(tilt)); }
    /// The same in two steps, for many frames at one tilt.
    static std::array<float, Bands> tiltWeights(float tilt);
    float energy(const std::array<float, Bands>& weights) const;
    /// What two frames have in common: the mean of the smaller energies.
    static float compare(const zqSpectrumFrame* a, const zqSpectrumFrame* b);
};
