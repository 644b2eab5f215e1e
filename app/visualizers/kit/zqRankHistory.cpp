#include "zqRankHistory.h"

#include "zqClamp.h"
#include "zqSoundData.h"

#include <cmath>

static constexpr unsigned Window = 512; ///< blocks
static constexpr float Scale = 512; ///< lifts the levels above what the statistic takes for alike
static constexpr float Contrast = 3.14f;
static constexpr float Highest = 0.5f;
static constexpr float Freshness = 0.4f; ///< share of the newest block, twice: a round line that still shows each kick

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
    const float rank = Highest * std::pow(clamp01(m_statistic.rank), Contrast);
    m_smooth += Freshness * (rank - m_smooth);
    m_ranks.push(m_ranks[0] + Freshness * (m_smooth - m_ranks[0]));
}
