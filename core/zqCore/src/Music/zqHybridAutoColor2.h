#pragma once

#include "zqSelector.h"

class zqMusicManager;

/// Two hues that drift with the style of the music.
class zqHybridAutoColor2
{
public:
    void process(const zqMusicManager* music);

    zqSelector hueSelector; ///< of 4 hues
    zqSelector bandSelector; ///< of 5 hues
};
