#include "zqHybridAutoColor2.h"

#include "MusicFeature1.h"
#include "zqMusicManager.h"
#include "zqTempoAC.h"

#include <algorithm>

static constexpr int Hues = 4;
static constexpr int BandHues = 5;

void zqHybridAutoColor2::process(const zqMusicManager* music)
{
    const auto& shares = music->m_musicFeature->shares;
    const float fresh = music->m_hybridFresh;
    const float speed = 0.5f / std::max(1, music->m_tempoAc175->bestLag);
    hueSelector.process(shares[12], Hues, fresh, 0.45f, 0.85f, 0.97f, 0.5f * speed);
    bandSelector.process(shares[11], BandHues, fresh, 0.45f, 0.8f, 0.96f, speed);
}
