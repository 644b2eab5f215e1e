#pragma once

#include "zqDurationalStatEstimator.h"
#include "zqSelector.h"

#include <random>

class zqMusicManager;

/// One level that breathes with the beat, and a choice of animation that changes on strong moments.
class zqHybridAnima
{
public:
    zqHybridAnima();

    void process(const zqMusicManager* music, float delta);

    int animIndex = 0; ///< 0 to 5
    float level = 0; ///< 0 to 1, 0 in silence

private:
    float levelOf(int option, const zqMusicManager* music) const;
    void switchAnimation(const zqMusicManager* music, float delta);

    zqSelector m_selector;
    zqDurationalStatEstimator m_confidence;
    bool m_toggle = false;
    int m_holdBlocks = 0; ///< until the next switch may happen
    std::minstd_rand m_random;
};
