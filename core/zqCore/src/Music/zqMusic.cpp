#include "zqMusic.h"

#include "MusicFeature1.h"
#include "zqAudioBasic.h"
#include "zqClamp.h"
#include "zqHybridAnima.h"
#include "zqHybridAutoColor2.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqSpectAdvanced.h"
#include "zqTempoAC.h"
#include "zqTempoTracker.h"
#include "zqVantrelBeat.h"

#include <algorithm>

static constexpr float FullOctave = 3; ///< so many times its average counts as 1

static zqMusic::Tempo read(const zqTempoAC& tempo)
{
    return {
        tempo.bpm, tempo.phaseStep, tempo.phase, tempo.phasePulse, tempo.beatPulse, tempo.bestPhase, tempo.confidence};
}

static zqMusic::Reactor read(const zqMusicReactor& reactor)
{
    return {reactor.output, reactor.signalOutput, reactor.statOutput, reactor.spinPosition, reactor.spinPhase,
        reactor.walkerOutput, reactor.beatTracker.bestbpm()};
}

zqMusic zqMusic::read(const zqMusicManager& manager)
{
    zqMusic music;
    music.bass = manager.bass();
    music.mids = manager.mids();
    music.high = manager.high();
    music.volume = clamp01(manager.volumePowerPost());
    music.rhythm = manager.m_hybridPulse;
    music.surprise = manager.m_hybridSpectral;
    music.warm = manager.m_hybridWarm;
    music.fresh = manager.m_hybridFresh;
    music.breath = manager.m_hybridAnima->level;
    music.bpm = manager.bestBpm();
    music.isBeat = manager.isBeat();
    music.beatPlace = manager.beatPlace();
    music.fastPulse = manager.tempoTrackerFast()->output();
    music.slowPulse = manager.tempoTrackerSlow()->output();
    music.fastBpm = manager.tempoTrackerFast()->bpm();
    music.slowBpm = manager.tempoTrackerSlow()->bpm();
    music.fastConfidence = manager.tempoTrackerFast()->confidence();
    music.level = manager.m_audioBasic->mono;
    music.rise = manager.m_vantrelBeat->realTimePeak;
    music.steadyBeat = manager.m_vantrelBeat->output;
    music.isSilent = manager.isSilent();
    music.hasHeardMusic = manager.hasHeardMusic();
    music.tempo20 = ::read(*manager.m_tempoAc20);
    music.tempo40 = ::read(*manager.m_tempoAc40);
    music.tempo117 = ::read(*manager.m_tempoAc117);
    music.tempo175 = ::read(*manager.m_tempoAc175);
    music.reactor1 = ::read(*manager.m_musicReactor1);
    music.reactor2 = ::read(*manager.m_musicReactor2);
    music.reactor3 = ::read(*manager.m_musicReactor3);
    music.reactor4 = ::read(*manager.m_musicReactor4);
    music.reactor5 = ::read(*manager.m_musicReactor5);
    for (size_t i = 0; i < music.octaves.size(); ++i)
        music.octaves[i] = clamp01(manager.m_spectAdvanced808->bandRatios[i] / FullOctave);
    std::copy_n(manager.m_audioBasic->bands16.begin(), music.bands.size(), music.bands.begin());
    music.styles = manager.m_musicFeature->shares;
    music.hue = manager.m_hybridAutoColor2->hueSelector.value;
    music.secondHue = manager.m_hybridAutoColor2->bandSelector.value;
    music.spectrum = manager.m_vantrelSpectrum;
    music.flashes = manager.m_hybridFlash;
    return music;
}
