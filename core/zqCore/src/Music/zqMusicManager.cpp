#include "zqMusicManager.h"

#include "AudioBlock.h"
#include "MusicFeature1.h"
#include "zqAudioBasic.h"
#include "zqBeatDetector.h"
#include "zqBeatFresh.h"
#include "zqBeatGrid.h"
#include "zqBeatWarm.h"
#include "zqBlockHistory.h"
#include "zqClamp.h"
#include "zqHybridAnima.h"
#include "zqHybridAutoColor2.h"
#include "zqHybridColorPalette.h"
#include "zqHybridFlash.h"
#include "zqManualBpm.h"
#include "zqManualBpmBeat.h"
#include "zqMusicReactor.h"
#include "zqSilence.h"
#include "zqSoundData.h"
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
#include <array>
#include <cmath>

static constexpr float NoiseSeconds = 10;
static constexpr float NoiseFactor = 1.4142135f;
static constexpr float ManualBeatLag = 0.25f; ///< beats behind the manual clock; after more they jump to it
static constexpr float ManualBeatFollowing = 0.1f; ///< of the lag, each block
static constexpr float BeatDuration = 0.7f; ///< of a beat length, before the next beat may come
/// Quiet music counts as much from its first note on: the automatic gain takes half a minute to lift it.
static constexpr int QuietMusicLevel = 10;
static constexpr int LongestKnock = 3 * AudioBlock::BlocksPerSecond; ///< sound blocks; longer, it is music

/// One row a reactor, in the order of `zqMusicReactor::Parameter`.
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

struct zqMusicManager::Analysers
{
    zqTempoAC tempoAc20{20, 5, 0.25f};
    zqTempoAC tempoAc40{40, 4, 0.25f};
    zqTempoAC tempoAc117{117, 0.25f, 0.75f};
    zqTempoAC tempoAc175{175.49998f, 0.2f, 0.75f};
    MusicFeature1 musicFeature;
    std::array<zqMusicReactor, 5> reactors;
    zqVantrelBeat vantrelBeat;
    zqVantrelGate vantrelGate;
    zqVantrelSpectrum vantrelSpectrum;
    zqVantrelPeaks peaks;
    zqVantrelBpmSelector bpmSelector;
    zqAudioBasic audioBasic;

    zqSpectrumFrame spectrumFrame;
    zqSpectrogram spectrogram;
    zqSpectrogram noisedSpectrogram;
    zqSpectAdvanced spectAdvanced808{0.808f};
    zqSpectAdvanced spectAdvanced303{0.303f};
    zqSilence silence;
    int soundBlocks = 0; ///< since the last silence

    zqBeatGrid beatGrid;
    zqTempoTracker tempoTrackerFast{true, true, nullptr};
    zqTempoTracker tempoTrackerSlow{false, true, nullptr};
    zqBeatWarm beatWarm;
    zqBeatFresh beatFresh;
    zqBeatDetector beatDetector;

    float pulse = 0;
    float spectral = 0;
    float warm = 0;
    float fresh = 0;
    zqHybridAnima anima;
    zqHybridAutoColor2 autoColor2;
    zqHybridColorPalette colorPalette;
    zqHybridFlash flash;
};

zqMusicManager::zqMusicManager(QObject* parent)
    : QObject(parent)
    , m_own(std::make_unique<Analysers>())
    , m_tempoAc20(&m_own->tempoAc20)
    , m_tempoAc40(&m_own->tempoAc40)
    , m_tempoAc117(&m_own->tempoAc117)
    , m_tempoAc175(&m_own->tempoAc175)
    , m_musicFeature(&m_own->musicFeature)
    , m_musicReactor1(&m_own->reactors[0])
    , m_musicReactor2(&m_own->reactors[1])
    , m_musicReactor3(&m_own->reactors[2])
    , m_musicReactor4(&m_own->reactors[3])
    , m_musicReactor5(&m_own->reactors[4])
    , m_vantrelBeat(&m_own->vantrelBeat)
    , m_vantrelGate(&m_own->vantrelGate)
    , m_vantrelSpectrum(&m_own->vantrelSpectrum)
    , m_audioBasic(&m_own->audioBasic)
    , m_spectAdvanced808(&m_own->spectAdvanced808)
    , m_hybridPulse(m_own->pulse)
    , m_hybridSpectral(m_own->spectral)
    , m_hybridWarm(m_own->warm)
    , m_hybridFresh(m_own->fresh)
    , m_hybridAnima(&m_own->anima)
    , m_hybridAutoColor2(&m_own->autoColor2)
    , m_hybridColorPalette(&m_own->colorPalette)
    , m_hybridFlash(&m_own->flash)
    , m_manualBpm(new zqManualBpm(this))
    , m_manualBpmBeat(new zqManualBpmBeat(m_manualBpm, this))
{
    for (size_t i = 0; i < m_own->reactors.size(); ++i)
        m_own->reactors[i].setParams(ReactorParams[i]);
    qDebug("zqMusicManager");
    m_own->beatDetector.setDuration(BeatDuration);
    connect(&m_own->beatDetector, &zqBeatDetector::beatDetected, this, [this] {
        if (!m_manualBpm->isEnabled())
            emit beatDetected();
    });
    connect(m_manualBpmBeat, &zqManualBpmBeat::beatDetected, this, [this] {
        if (m_manualBpm->isEnabled())
            emit beatDetected();
    });
    publish();
}

zqMusicManager::~zqMusicManager() = default;

void zqMusicManager::updateWith(const std::shared_ptr<zqSoundData>& data, float delta)
{
    m_own->silence.process(data->volumePowerPre());
    publishLevels(*data);
    m_own->audioBasic.process(data.get());
    runReactors(data.get());
    runVantrel(data.get());
    runSpectrum(data.get());
    runTempo(data.get(), delta);
    m_own->musicFeature.update(data.get());
    combine();
    runHybrids();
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
    pushNewest(m_soundLevels, int(m_soundLevel));
    const int held = *std::max_element(m_soundLevels.begin(), m_soundLevels.end());
    m_heldSoundLevel = m_own->silence.isSilent() ? 0 : std::max(held, QuietMusicLevel);
}

void zqMusicManager::runReactors(const zqSoundData* data)
{
    for (zqMusicReactor& reactor : m_own->reactors)
        reactor.process(data);
}

void zqMusicManager::runVantrel(const zqSoundData* data)
{
    m_own->vantrelBeat.process(data);
    m_own->peaks.process(data);
    m_own->vantrelSpectrum.process(data);
    m_own->vantrelGate.basicMono(m_own->audioBasic.mono);
    m_own->vantrelGate.setSilent(m_own->silence.isSilent());
}

void zqMusicManager::runSpectrum(const zqSoundData* data)
{
    m_own->spectrumFrame.update(data);
    m_own->spectrogram.addFrame(m_own->spectrumFrame);
    m_own->noisedSpectrogram.addFrame(m_own->spectrogram.getNoisedFrame(NoiseSeconds, NoiseFactor, true, false));
    m_own->spectAdvanced808.update(m_own->noisedSpectrogram.currentFrame());
    m_own->spectAdvanced303.update(m_own->noisedSpectrogram.currentFrame());
    m_own->noisedSpectrogram.calculateS();
}

void zqMusicManager::runTempo(const zqSoundData* data, float delta)
{
    // In silence the trackers would make up a tempo: they rest, and the last one holds.
    const bool hasSound = !m_own->silence.isSilent();
    const zqSoundData* music = hasSound ? data : nullptr;
    m_own->beatGrid.process(music);
    for (zqTempoAC* tempo : {&m_own->tempoAc20, &m_own->tempoAc40, &m_own->tempoAc117, &m_own->tempoAc175})
        tempo->update(&m_own->noisedSpectrogram, hasSound, delta, &m_own->beatGrid);
    m_own->tempoTrackerFast.process(music, delta, &m_own->beatGrid);
    m_own->tempoTrackerSlow.process(music, delta, &m_own->beatGrid);
}

void zqMusicManager::combine()
{
    const float beats = (std::sqrt(m_tempoAc40->beatPulse) + std::sqrt(m_tempoAc117->beatPulse)) / 2;
    const float even = std::max(m_musicReactor2->statOutput, m_musicReactor4->statOutput);
    const float odd = std::max(m_musicReactor1->statOutput, m_musicReactor3->statOutput);
    m_own->pulse = std::pow((beats + even + odd) / 3, 3.0f);

    m_own->spectral = clamp01(std::sqrt(std::max(0.0f, m_own->spectAdvanced303.maxLogRatio - 1) / 2.717f));
    m_own->warm = clamp01(m_own->beatWarm.update(&m_own->spectAdvanced303, m_tempoAc40->phaseStep));

    const int quarterBeat = int(0.25f / m_tempoAc40->phaseStep);
    m_own->beatFresh.update(m_own->noisedSpectrogram.currentFrame(), quarterBeat);
    m_own->fresh = clamp01(std::pow(std::max(0.0f, m_own->beatFresh.freshZ) / 12, 0.41425f));
}

void zqMusicManager::runHybrids()
{
    m_own->anima.process(this);
    m_own->flash.process(this);
    m_own->autoColor2.process(this);
    m_own->colorPalette.process(this);
}

void zqMusicManager::chooseTempo()
{
    const zqBeatGrid& grid = m_own->beatGrid;
    const float bpm = grid.bpm() > 0 ? grid.bpm() : m_own->tempoTrackerFast.bpm();
    m_own->bpmSelector.process(bpm, bpm, m_own->peaks.lastBpmApproximation());
}

void zqMusicManager::runBeat(float delta)
{
    // Until the first tempo is known, every peak may be a beat. The block behind it still says 0.99.
    const zqBeatGrid& grid = m_own->beatGrid;
    const bool isBeat = grid.bpm() > 0 ? grid.isBeat() : m_own->peaks.output() == 1;
    const bool isSilent = m_own->silence.isSilent();
    m_own->beatDetector.process(m_own->bpmSelector.bestBpm(), isBeat && !isSilent ? 1 : 0, delta);

    const int lastBeat = int(m_beatPlace);
    countBeats(delta);
    m_isBeat = (m_manualBpm->isEnabled() ? int(m_beatPlace) != lastBeat : isBeat) && !isSilent;
}

/// In step with `bestBpm`: at half the tempo every second beat counts, and a manual tempo has beats of its own.
void zqMusicManager::countBeats(float delta)
{
    if (!m_manualBpm->isEnabled()) {
        const zqBeatGrid& grid = m_own->beatGrid;
        m_beatPlace
            = std::fmod((float(grid.beats() % BeatsCounted) + grid.phase()) * m_bpmModifier, float(BeatsCounted));
        return;
    }
    // Sound comes a little early or late: the beats go on evenly, and follow their clock gently.
    const auto place = float(std::fmod(m_manualBpmBeat->place(), double(BeatsCounted)));
    const float even = m_beatPlace + m_manualBpm->bpm() / 60 * delta;
    const float late = std::remainder(place - even, float(BeatsCounted));
    m_beatPlace
        = std::abs(late) < ManualBeatLag ? std::fmod(even + late * ManualBeatFollowing, float(BeatsCounted)) : place;
}

void zqMusicManager::publish()
{
    m_isSilent = m_own->silence.isSilent();
    m_own->soundBlocks = m_isSilent ? 0 : m_own->soundBlocks + 1;
    // Noise that begins is known as silence only after a while, and hum never.
    m_hasHeardMusic |= m_own->soundBlocks > LongestKnock && !m_own->silence.isSteady();
    m_selectedBpm = m_own->bpmSelector.bestBpm();
    m_slowBpm = m_own->tempoTrackerSlow.bpm();

    m_music = zqMusic::read(*this);
}

const zqVantrelPeaks* zqMusicManager::peaks() const
{
    return &m_own->peaks;
}

const zqTempoTracker* zqMusicManager::tempoTrackerFast() const
{
    return &m_own->tempoTrackerFast;
}

const zqTempoTracker* zqMusicManager::tempoTrackerSlow() const
{
    return &m_own->tempoTrackerSlow;
}

const zqBeatDetector* zqMusicManager::beatDetector() const
{
    return &m_own->beatDetector;
}

float zqMusicManager::beatProgress() const
{
    return m_manualBpm->isEnabled() ? m_manualBpmBeat->progress() : m_own->beatDetector.progress();
}

float zqMusicManager::bestBpm() const
{
    return m_manualBpm->isEnabled() ? m_manualBpm->bpm() : m_selectedBpm * m_bpmModifier;
}

float zqMusicManager::slowBpm() const
{
    return m_manualBpm->isEnabled() ? m_manualBpm->bpm() : m_slowBpm * m_bpmModifier;
}
