#include "zqLaserbeatsTrackEffect.h"

#include "beatEffects.h"
#include "randomEffects.h"

#include <algorithm>

const std::vector<zqLaserbeatsTrackEffect>& laserbeatsTrackEffects(size_t song)
{
    using namespace beatEffects;
    using namespace randomEffects;
    static const std::vector<zqLaserbeatsTrackEffect> Effects[] = {
        {stars, flashingLights, flashingLightsRainbow},
        {rain, rainbowCircle, rotator},
        {boomers, roughWaves, smoothWaves},
        {river, fountain, confetti},
        {ticTocLine, ticTocCircle, rainbowRotator},
        {zoomer, corners, cornerMerge},
        {squareSpinners, archSpinners, archPulsar},
        {smallSpikes, mediumSpikes, largeSpikes},
        {curve(1, 0.33f), curve(0.5f, 0.66f), curve(0.25f, 1)},
        {borderBeat(2, Border::Plain), borderBeat(1, Border::Rainbow), borderBeat(1, Border::RunningRainbow)},
        {pincher(1), pincher(2), pincher(4)},
    };
    return Effects[std::min(song, std::size(Effects) - 1)];
}
