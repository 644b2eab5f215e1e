#include "zqMusicMoment.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqSpectAdvanced.h"
#include "zqTempoAC.h"

static constexpr float FullRatio = 3; ///< an octave this many times above its average counts as 1

zqMusicMoment zqMusicMoment::read(const zqMusicManager* music)
{
    zqMusicMoment moment;
    if (!music)
        return moment;
    moment.volume = clamp01(music->volumePowerPost());
    moment.bass = clamp01(music->bass());
    moment.rhythm = clamp01(music->m_hybridPulse);
    moment.surprise = clamp01(music->m_hybridSpectral);
    moment.beat = clamp01(music->m_tempoAc117->beatPulse);
    moment.bpm = music->bestBpm();
    moment.reactors = {music->m_musicReactor1->output, music->m_musicReactor2->output, music->m_musicReactor3->output,
        music->m_musicReactor4->output, music->m_musicReactor5->output};
    for (size_t i = 0; i < moment.octaves.size(); ++i)
        moment.octaves[i] = clamp01(music->m_spectAdvanced808->bandRatios[i] / FullRatio);
    return moment;
}

float zqMusicMoment::beatRate(float preferredBpm) const
{
    return zqFilterMath::normalizeToBPM(preferredBpm, bpm) / 60;
}
