#include "zqMusicReactor.h"

#include "AudioBlock.h"
#include "zqClamp.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float BandGain = 18; ///< lifts the music's bands above what the statistic takes for nothing
static constexpr float SlowestSpin = 0.005f; ///< of its range, a block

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
    measureOnset(data);

    setEnvelope(m_parameters[SignalScale], m_parameters[SignalLowerBound], m_parameters[SignalSustain]);
    const float cutoff = m_parameters[SignalCutoff] * 0.9f;
    signalOutput = clamp01((m_envelope.process(statOutput, AudioBlock::Seconds) - cutoff) / (1 - cutoff));

    setLags(m_parameters[TrackerSpeed], m_parameters[TrackerVariability]);
    track();
    spin(m_parameters[SpinSensitivity], m_parameters[SpinPrecision], m_parameters[SpinSpeedup], SlowestSpin);
    walk(m_parameters[WalkerPhaseOffset] * 0.25f, m_parameters[WalkerWobble] * 1.935f + 0.065f);

    output = selectOutput();
    return output;
}

/// Onsets in one band of the spectrum, compared with those of the last seconds.
void zqMusicReactor::measureOnset(const zqSoundData* data)
{
    const int bands = int(std::clamp(m_parameters[Bandwidth], 0.001f, 0.999f) * 11 + 2);
    const float e = float(M_E);
    const float place
        = std::clamp((std::exp(m_parameters[BassTreble] * 4 + 1) - e) / (std::pow(e, 5.0f) - e), 0.0f, 0.99f);
    const float band = BandGain * data->GetFFTValueForBlock(unsigned(bands * place), unsigned(bands));
    const float onset = std::max(0.0f, band - m_lastBand * m_parameters[Attack]);
    m_lastBand = band;

    setWindow(m_parameters[StatHistoryTime]);
    m_statistic.add(onset);

    const float strength = clamp01(measure(m_parameters[StatSelect], m_parameters[StatScale]));
    const float logarithmic = std::log(1 + 10 * strength) / std::log(11.0f);
    statOutput = strength + m_parameters[Logarithm] * (logarithmic - strength);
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
