#include "zqMusicFilter.h"

#include "zqFilterMath.h"
#include "zqMusicManager.h"

void zqMusicFilter::listen()
{
    const float lastBpm = m_music.bpm;
    m_pointsLeft = PointsPerReading - 1;
    m_music = musicManager() ? musicManager()->music() : zqMusic();
    if (m_music.bpm != lastBpm)
        m_rates = {};
    onMusic(m_music);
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
