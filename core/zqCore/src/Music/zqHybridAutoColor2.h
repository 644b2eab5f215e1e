#pragma once

#include "zqSelector.h"

class zqMusicManager;

/// Two colours that drift with the style of the music.
class zqHybridAutoColor2
{
public:
    void process(const zqMusicManager* music);

    zqSelector hueSelector; ///< of 4 hues, for `color1`
    zqSelector bandSelector; ///< of 5 hues, for `color2`
    zqSelector saturationSelector; ///< of 3 saturations, for `color2`
    int color1 = 0x80FF00; ///< 0xRRGGBB
    int color2 = 0x00FFFF;
};
