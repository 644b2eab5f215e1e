#pragma once

#include <initializer_list>

class zqSoundData;

/// What the finders of sudden sounds share: the energy of a block with its telling frequencies stressed, and how
/// sharply that energy rises.

/// A run of the spectrum's 300 slices, up to but not including `end`. The higher the power that their levels are raised
/// to, the more a loud slice stands out from the murmur.
struct zqEnergyBand
{
    int end;
    int power;
};

/// The energy of the bands, which follow each other from slice 0 on.
float weightedEnergy(const zqSoundData& soundData, std::initializer_list<zqEnergyBand> bands);

/// The growth of an energy from block to block, relative to the largest growth in the window.
struct zqEnergyRise
{
    float newest = 0;
    float mean = 0;
    float deviation = 0;

    bool standsOutBy(float deviations) const { return newest > mean + deviations * deviation; }
};

/// At most 120 blocks, the newest last.
zqEnergyRise measureRise(const float* energies, int count);
