#include "zqMusicManager.h"

#include "MusicFeature1.h"
#include "zqAudioBasic.h"
#include "zqBeatDetector.h"
#include "zqBeatFresh.h"
#include "zqBeatWarm.h"
#include "zqBpmBeatDetector.h"
#include "zqClamp.h"
#include "zqHybridAnima.h"
#include "zqHybridAutoColor2.h"
#include "zqHybridColorPalette.h"
#include "zqHybridFlash.h"
#include "zqManualBpm.h"
#include "zqManualBpmBeat.h"
#include "zqMusicReactor.h"
#include "zqNewTempo.h"
#include "zqSilentThree.h"
#include "zqSoundData.h"
#include "zqSoundGate.h"
#include "zqSpectAdvanced.h"
#include "zqSpectrogram.h"
#include "zqTempoAC.h"
#include "zqTempoTracker.h"
#include "zqVantrelBeat.h"
#include "zqVantrelBpmSelector.h"
#include "zqVantrelGate.h"
#include "zqVantrelPeaks.h"
#include "zqVantrelSpectrum.h"

#include <QDebug>

#include <algorithm>
#include <cmath>

static constexpr float NoiseSeconds = 10;
static constexpr float NoiseFactor = 1.4142135f;
static constexpr float BeatDuration = 0.7f; ///< of a beat length, before the next beat may come
static constexpr int LongestBreak = 2 * 60; ///< blocks of silence that still belong to the music

/// One row a reactor, in the order of `zqMusicReactor::labels`.
static constexpr float ReactorParams[5][zqMusicReactor::ParameterCount] = {
    {0.5f, 0, 0.2f, 0, 0.2f, 0.83f, 1, 0.63f, 0.2f, 0.49f, 0.4f, 0.09f, 0.98f, 0.75f, 1, 0.58f, 0.5f, 0.25f, 0.5f,
        0.25f},
    {0.75f, 0, 0.34f, 0.31f, 0.14f, 1, 1, 0.25f, 0.56f, 0.14f, 0.4f, 0.66f, 0.98f, 0.6f, 0.75f, 0.58f, 0.37f, 0.25f, 1,
        0.25f},
    {0.5f, 0.79f, 0.99f, 0.26f, 0, 0.21f, 0.75f, 0.49f, 0.2f, 0.25f, 0.12f, 0.26f, 0.98f, 0.4f, 0.6f, 0.58f, 0.5f,
        0.25f, 0.25f, 0.25f},
    {0.6f, 0, 0, 0.75f, 0, 0.5f, 0, 0.27f, 0.55f, 0.15f, 0.4f, 0.15f, 0.98f, 0.2f, 0.4f, 0.58f, 0.37f, 0.25f, 0.75f,
        0.25f},
    {0.5f, 0.36f, 1, 0.25f, 0.5f, 1, 0, 0.93f, 0.81f, 0.05f, 0.63f, 0.18f, 1, 0.75f, 0.8f, 0.46f, 0.46f, 0.46f, 0.98f,
        0},
};

static std::unique_ptr<zqMusicReactor> makeReactor(int number)
{
    auto reactor = std::make_unique<zqMusicReactor>();
    reactor->setParams(ReactorParams[number - 1]);
    return reactor;
}

zqMusicManager::zqMusicManager(QObject* parent)
    : QObject(parent)
    , m_tempoAc20(std::make_unique<zqTempoAC>(20, 5, 0.25f))
    , m_tempoAc40(std::make_unique<zqTempoAC>(40, 4, 0.25f))
    , m_tempoAc117(std::make_unique<zqTempoAC>(117, 0.25f, 0.75f))
    , m_tempoAc175(std::make_unique<zqTempoAC>(175.49998f, 0.2f, 0.75f))
    , m_musicFeature(std::make_unique<MusicFeature1>())
    , m_musicReactor1(makeReactor(1))
    , m_musicReactor2(makeReactor(2))
    , m_musicReactor3(makeReactor(3))
    , m_musicReactor4(makeReactor(4))
    , m_musicReactor5(makeReactor(5))
    , m_vantrelBeat(std::make_unique<zqVantrelBeat>())
    , m_vantrelGate(std::make_unique<zqVantrelGate>())
    , m_vantrelSpectrum(std::make_unique<zqVantrelSpectrum>())
    , m_audioBasic(std::make_unique<zqAudioBasic>())
    , m_spectAdvanced808(std::make_unique<zqSpectAdvanced>(0.808f))
    , m_hybridAnima(std::make_unique<zqHybridAnima>())
    , m_hybridAutoColor2(std::make_unique<zqHybridAutoColor2>())
    , m_hybridColorPalette(std::make_unique<zqHybridColorPalette>())
    , m_hybridFlash(std::make_unique<zqHybridFlash>())
    , m_spectrogram(std::make_unique<zqSpectrogram>())
    , m_noisedSpectrogram(std::make_unique<zqSpectrogram>())
    , m_spectAdvanced303(std::make_unique<zqSpectAdvanced>(0.303f))
    , m_soundGate(std::make_unique<zqSoundGate>())
    , m_silentThree(std::make_unique<zqSilentThree>())
    , m_manualBpm(new zqManualBpm(this))
    , m_manualBpmBeat(new zqManualBpmBeat(m_manualBpm, this))
    , m_newTempo(std::make_unique<zqNewTempo>())
    , m_bpmSelector(std::make_unique<zqVantrelBpmSelector>())
    , m_peaks(std::make_unique<zqVantrelPeaks>())
    , m_tempoTrackerFast(std::make_unique<zqTempoTracker>(true, true, nullptr))
    , m_tempoTrackerSlow(std::make_unique<zqTempoTracker>(false, true, nullptr))
    , m_beatWarm(std::make_unique<zqBeatWarm>())
    , m_beatFresh(std::make_unique<zqBeatFresh>())
    , m_beatDetector(std::make_unique<zqBeatDetector>())
    , m_bpmBeatDetector(std::make_unique<zqBpmBeatDetector>(m_beatDetector.get()))
{
    qDebug("zqMusicManager");
    m_beatDetector->setDuration(BeatDuration);
    publish();
}

zqMusicManager::~zqMusicManager() = default;

void zqMusicManager::updateWith(std::shared_ptr<zqSoundData> data, float delta)
{
    publishLevels(*data);
    m_audioBasic->process(data.get());
    runReactors(data.get());
    runVantrel(data.get());
    runSpectrum(data.get());
    runTempo(data.get(), delta);
    m_musicFeature->update(data.get());
    combine();
    runHybrids(delta);
    chooseTempo();
    runBeat(delta);
    publish();
    emit updated();
}

void zqMusicManager::publishLevels(const zqSoundData& data)
{
    m_bass = data.GetBass();
    m_mids = data.GetMids();
    m_high = data.GetHigh();
    m_volumePowerPre = data.volumePowerPre();
    m_volumePowerPost = data.volumePowerPost();
    m_soundLevel = data.GetSoundLevel();
}

void zqMusicManager::runReactors(const zqSoundData* data)
{
    for (const auto* reactor :
        {&m_musicReactor5, &m_musicReactor1, &m_musicReactor2, &m_musicReactor3, &m_musicReactor4})
        (*reactor)->process(data);
}

void zqMusicManager::runVantrel(const zqSoundData* data)
{
    m_vantrelBeat->process(data);
    m_peaks->process(data);
    m_vantrelSpectrum->process(data);
    m_soundGate->process(data);
    m_silentThree->process(data);
    m_vantrelGate->basicMono(m_audioBasic->mono);
}

void zqMusicManager::runSpectrum(const zqSoundData* data)
{
    m_spectrumFrame.update(data);
    m_spectrogram->addFrame(m_spectrumFrame);
    m_noisedSpectrogram->addFrame(m_spectrogram->getNoisedFrame(NoiseSeconds, NoiseFactor, true, false));
    m_spectAdvanced808->update(m_noisedSpectrogram->currentFrame());
    m_spectAdvanced303->update(m_noisedSpectrogram->currentFrame());
    m_noisedSpectrogram->calculateS();
}

void zqMusicManager::runTempo(const zqSoundData* data, float delta)
{
    const bool hasSound = !(m_soundGate->isSilent() && m_musicReactor5->silent);
    for (const auto* tempo : {&m_tempoAc20, &m_tempoAc40, &m_tempoAc117, &m_tempoAc175})
        (*tempo)->update(m_noisedSpectrogram.get(), hasSound, delta);

    // In a long silence the trackers would make up a tempo: they rest, and the last one holds.
    m_silentBlocks = hasSound ? 0 : std::min(m_silentBlocks + 1, LongestBreak);
    const zqSoundData* music = m_silentBlocks < LongestBreak ? data : nullptr;
    m_tempoTrackerFast->process(music, delta);
    m_tempoTrackerSlow->process(music, delta);
}

void zqMusicManager::combine()
{
    const float beats = (std::sqrt(m_tempoAc40->beatPulse) + std::sqrt(m_tempoAc117->beatPulse)) / 2;
    const float even = std::max(m_musicReactor2->statOutput, m_musicReactor4->statOutput);
    const float odd = std::max(m_musicReactor1->statOutput, m_musicReactor3->statOutput);
    m_hybridPulse = std::pow((beats + even + odd) / 3, 3.0f);

    m_hybridSpectral = clamp01(std::sqrt(std::max(0.0f, m_spectAdvanced303->maxLogRatio - 1) / 2.717f));
    m_hybridWarm = clamp01(m_beatWarm->update(m_spectAdvanced303.get(), m_tempoAc40->phaseStep));

    const int quarterBeat = int(0.25f / m_tempoAc40->phaseStep);
    m_beatFresh->update(m_noisedSpectrogram->currentFrame(), quarterBeat);
    m_hybridFresh = clamp01(std::pow(std::max(0.0f, m_beatFresh->freshZ) / 12, 0.41425f));
}

void zqMusicManager::runHybrids(float delta)
{
    m_hybridAnima->process(this, delta);
    m_hybridFlash->process(this);
    m_hybridAutoColor2->process(this);
    m_hybridColorPalette->process(this);
}

void zqMusicManager::chooseTempo()
{
    const float beats = m_vantrelBeat->bpm;
    const float tracked = m_newTempo->process(m_tempoTrackerFast->bpm(), beats, m_tempoAc117->bpm);
    // The beats alone are easily misled, but they tell half and double tempos apart.
    const bool isCredible = zqNewTempo::isRelated(tracked, beats);
    m_bpmSelector->process(tracked, isCredible ? beats : tracked, m_peaks->lastBpmApproximation());
}

void zqMusicManager::runBeat(float delta)
{
    m_beatDetector->process(m_bpmSelector->bestBpm(), m_peaks->output(), delta);
    m_bpmBeatDetector->process(delta);
}

void zqMusicManager::publish()
{
    m_isSilent = m_soundGate->isSilent();
    m_isSilent2 = m_musicReactor5->silent;
    m_silenceAmount = m_musicReactor5->silenceAmount;
    m_isSilent3 = m_silentThree->isSilent();
    m_selectedBpm = m_bpmSelector->bestBpm();
    m_slowBpm = m_tempoTrackerSlow->bpm();
}

float zqMusicManager::bestBpm() const
{
    return m_manualBpm->isEnabled() ? m_manualBpm->bpm() : m_selectedBpm * m_bpmModifier;
}

float zqMusicManager::slowBpm() const
{
    return m_manualBpm->isEnabled() ? m_manualBpm->bpm() : m_slowBpm * m_bpmModifier;
}
