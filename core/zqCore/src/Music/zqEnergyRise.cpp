#include "zqEnergyRise.h"

#include "zqMathStat.h"
#include "zqSoundData.h"

#include <algorithm>
#include <array>

static constexpr int SliceCount = 300;
static constexpr int MaxBlocks = 120;

static float raise(float base, int power)
{
    float result = 1;
    for (int i = 0; i < power; ++i)
        result *= base;
    return result;
}

float weightedEnergy(const zqSoundData& soundData, std::initializer_list<zqEnergyBand> bands)
{
    float energy = 0;
    int slice = 0;
    for (const zqEnergyBand& band : bands)
        for (; slice < band.end; ++slice)
            energy += raise(soundData.powerAt(slice, SliceCount), band.power);
    return energy;
}

zqEnergyRise measureRise(const float* energies, int count)
{
    count = std::min(count, MaxBlocks);
    std::array<float, MaxBlocks> levels;
    zqMathStat::copyArray(energies, levels.data(), count);
    zqMathStat::normalizeBuffer(levels.data(), count, zqMathStat::getMaxFloatValue(levels.data(), count));

    std::array<float, MaxBlocks> rises;
    rises[0] = 0;
    for (int i = 1; i < count; ++i)
        rises[i] = levels[i] - levels[i - 1];
    zqMathStat::normalizeBuffer(rises.data(), count, zqMathStat::getMaxFloatValue(rises.data(), count));

    zqEnergyRise rise;
    rise.newest = rises[count - 1];
    rise.mean = zqMathStat::getFloatAverage(rises.data(), count);
    rise.deviation = zqMathStat::getFloatDeviation(rises.data(), count, rise.mean);
    return rise;
}
