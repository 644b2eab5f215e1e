#pragma once

#include "zqStatValue.h"
#include "zqTrail.h"

class zqSoundData;

/// How much each of the last sound blocks stood out between 750 and 1370 Hz, 0 to 0.5, the newest first.
class zqRankHistory
{
public:
    static constexpr int Blocks = 456;

    zqRankHistory();

    /// Every sound block.
    void process(const zqSoundData& sound);
    float operator[](int age) const { return m_ranks[age]; }

private:
    zqStatValue m_statistic;
    zqTrail<float, Blocks> m_ranks;
};
