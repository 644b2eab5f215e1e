#include "zqRankHistory.h"

#include "zqClamp.h"
#include "zqSoundData.h"

#include <cmath>

static constexpr unsigned Window = 512; ///< blocks
static constexpr float Scale = 512; ///< lifts the levels above what the statistic takes for alike
static constexpr float Contrast = 3.14f;
static constexpr float Highest = 0.5f;

zqRankHistory::zqRankHistory()
{
    m_statistic.set(Window);
    m_ranks.fill(0);
}

void zqRankHistory::process(const zqSoundData& sound)
{
    float bands[3];
    sound.GetSpectrum(bands, 3, 120, 2000);
    m_statistic.add(clamp01(bands[1]) * Scale);
    m_ranks.push(Highest * std::pow(clamp01(m_statistic.rank), Contrast));
}
