#include "zqAudioBasic.h"

#include "zqBlockHistory.h"
#include "zqMathStat.h"
#include "zqSoundData.h"

#include <algorithm>

static constexpr float QuietestPeak = 0.1f; ///< what counts as the loudest block at least, so that noise stays small

void zqAudioBasic::process(const zqSoundData* soundData)
{
    if (!soundData)
        return;

    levelL = normalise(m_peaksL, soundData->GetWaveformL());
    levelR = normalise(m_peaksR, soundData->GetWaveformR());
    mono = (levelL + levelR) / 2;

    for (std::size_t i = 0; i < bands16.size(); ++i)
        bands16[i] = soundData->powerAt(i, bands16.size());
    soundData->GetFullFFT(fft, true, false);

    volumePowerPre = soundData->volumePowerPre();
    volumePowerPost = soundData->volumePowerPost();
}

float zqAudioBasic::normalise(PeakHistory& history, float peak)
{
    ageWindow(history);
    history.back() = peak;
    return peak / std::max(QuietestPeak, zqMathStat::getMaxFloatValue(history.data(), history.size()));
}
