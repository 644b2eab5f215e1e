#pragma once

#include "zqDurationalStatEstimator.h"
#include "zqSelector.h"

class zqMusicManager;

/// One level that breathes with the beat.
class zqHybridAnima
{
public:
    zqHybridAnima();

    void process(const zqMusicManager* music);

    float level = 0; ///< 0 to 1, 0 in silence

private:
    float levelOf(int option, const zqMusicManager* music) const;

    zqSelector m_selector;
    zqDurationalStatEstimator m_confidence;
};
