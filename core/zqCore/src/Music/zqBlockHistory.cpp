#include "zqBlockHistory.h"

#include "zqSoundData.h"

float blockLevel(const zqSoundData& soundData)
{
    return (soundData.GetWaveformL() + soundData.GetWaveformR()) / 2 * 1000;
}
