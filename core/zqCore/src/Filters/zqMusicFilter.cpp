#include "zqMusicFilter.h"

#include "zqMusicManager.h"

#include <algorithm>
#include <cmath>

static constexpr float MostHurry = 0.25f;

const zqMusicManager* zqMusicFilter::musicManager()
{
    return zqMusicManager::heard();
}

void zqMusicFilter::listen()
{
    const float lastBpm = m_music.bpm;
    m_pointsLeft = PointsPerReading - 1;
    m_music = musicManager() ? musicManager()->music() : zqMusic();
    if (m_music.bpm != lastBpm)
        m_rates = {};
    onMusic(m_music);
}

void zqMusicFilter::keepInStep(zqFilterMath::FramePulse& pulse, float preferredBpm)
{
    pulse.rate = beatRate(preferredBpm);
    if (m_music.isSilent || m_music.bpm <= 0)
        return;
    const float beatsPerCycle = m_music.bpm / 60 / pulse.rate;
    float late = m_music.beatPlace / beatsPerCycle - pulse.phase;
    late -= std::round(late);
    pulse.rate *= 1 + std::clamp(4 * late, -MostHurry, MostHurry);
}

float zqMusicFilter::beatRate(float preferredBpm)
{
    const auto fold = [&] {
        return zqFilterMath::normalizeToBPM(preferredBpm, m_music.bpm) / 60;
    };
    for (Rate& rate : m_rates) {
        if (rate.preferredBpm == 0)
            rate = {preferredBpm, fold()};
        if (rate.preferredBpm == preferredBpm)
            return rate.perSecond;
    }
    return fold();
}
