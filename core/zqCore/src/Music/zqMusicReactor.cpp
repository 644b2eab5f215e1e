#include "zqMusicReactor.h"

#include "zqClamp.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float BlockSeconds = 1.0f / 60;
static constexpr float HistoryScale = 2; ///< blocks a step of the history parameters
static constexpr float BandGain = 18; ///< lifts the music's bands above what the statistic takes for nothing
static constexpr float SlowestSpin = 0.005f; ///< of its range, a block
static constexpr float LoudestSilence = 0.125f;

namespace {
enum Parameter
{
    Algorithm,
    BassTreble,
    Bandwidth,
    Attack,
    Logarithm,
    StatHistoryTime,
    StatSelect,
    StatScale,
    SignalScale,
    SignalLowerBound,
    SignalSustain,
    SignalCutoff,
    TrackerHistoryTime, // not used
    TrackerSpeed,
    TrackerVariability,
    SpinSpeedup,
    SpinSensitivity,
    SpinPrecision,
    WalkerWobble,
    WalkerPhaseOffset
};
}

const std::array<const char*, zqMusicReactor::ParameterCount> zqMusicReactor::labels
    = {"algo (sp4/sp/sig/walk/trac)", "bass/treb", "bandwidth", "attack", "log", "&stat history time", "&stat select",
        "&stat scale", "&signal scale", "&signal lower bound", "&signal sustain", "&signal cutoff",
        "&tracker history time", "&tracker fast/slow", "&tracker variability", "&spin speedup factor",
        "&spin sensitivity", "&spin precision", "&walker wobble factor", "&walker phase offset"};

zqMusicReactor::zqMusicReactor()
{
    m_parameters.fill(0.5f);
}

void zqMusicReactor::setParams(const float* params)
{
    std::transform(params, params + ParameterCount, m_parameters.begin(), [](float p) { return clamp01(p); });
}

float zqMusicReactor::process(const zqSoundData* data)
{
    processStat(data, HistoryScale);
    processSignal(BlockSeconds);
    processTracker(HistoryScale);
    processSpin();
    processWalk();

    output = selectOutput();
    silent = output <= LoudestSilence;
    return output;
}

/// Onsets in one band of the spectrum, compared with those of the last seconds.
void zqMusicReactor::processStat(const zqSoundData* data, float historyScale)
{
    const int bands = int(std::clamp(m_parameters[Bandwidth], 0.001f, 0.999f) * 11 + 2);
    const float e = float(M_E);
    const float place
        = std::clamp((std::exp(m_parameters[BassTreble] * 4 + 1) - e) / (std::pow(e, 5.0f) - e), 0.0f, 0.99f);
    const float band = BandGain * data->GetFFTValueForBlock(unsigned(bands * place), unsigned(bands));
    const float onset = std::max(0.0f, band - m_lastBand * m_parameters[Attack]);
    m_lastBand = band;

    setWindow(m_parameters[StatHistoryTime], historyScale);
    m_statistic.add(onset);

    const float strength = clamp01(measure(m_parameters[StatSelect], m_parameters[StatScale]));
    const float logarithmic = std::log(1 + 10 * strength) / std::log(11.0f);
    statOutput = strength + m_parameters[Logarithm] * (logarithmic - strength);
}

void zqMusicReactor::processSignal(float power)
{
    setEnvelope(m_parameters[SignalScale], m_parameters[SignalLowerBound], m_parameters[SignalSustain]);
    const float signal = m_envelope.process(statOutput, power);
    const float cutoff = m_parameters[SignalCutoff] * 0.9f;
    signalOutput = clamp01((signal - cutoff) / (1 - cutoff));
}

void zqMusicReactor::processTracker(float historyScale)
{
    setLags(m_parameters[TrackerSpeed], m_parameters[TrackerVariability], historyScale);
    track();
}

void zqMusicReactor::processSpin()
{
    spin(m_parameters[SpinSensitivity], m_parameters[SpinPrecision], m_parameters[SpinSpeedup], SlowestSpin);
}

void zqMusicReactor::processWalk()
{
    walk(m_parameters[WalkerPhaseOffset] * 0.25f, m_parameters[WalkerWobble] * 1.935f + 0.065f);
}

float zqMusicReactor::selectOutput() const
{
    const float algorithm = m_parameters[Algorithm];
    if (algorithm < 0.2f)
        return spinPhase;
    if (algorithm < 0.4f)
        return spinPosition;
    if (algorithm < 0.6f)
        return signalOutput;
    if (algorithm < 0.8f)
        return walkerOutput;
    return trackerPhase;
}
