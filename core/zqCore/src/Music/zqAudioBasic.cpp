#include "zqAudioBasic.h"

#include "zqBlockHistory.h"
#include "zqMathStat.h"
#include "zqSoundData.h"

static constexpr float QuietestPeak = 0.1f; ///< what counts as the loudest block at least, so that noise stays small

void zqAudioBasic::process(const zqSoundData* soundData)
{
    if (!soundData)
        return;

    levelL = normalise(m_peaksL, soundData->GetWaveformL());
    levelR = normalise(m_peaksR, soundData->GetWaveformR());
    mono = (levelL + levelR) / 2;

    for (std::vector<float>* bands : {&bands16, &bands128})
        for (std::size_t i = 0; i < bands->size(); ++i)
            (*bands)[i] = soundData->powerAt(i, bands->size());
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
