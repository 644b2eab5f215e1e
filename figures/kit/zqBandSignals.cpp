#include "zqBandSignals.h"

#include "zqSoundData.h"

#include <algorithm>

static void tune(zqPresetSignal& signal, const zqBandSignals::Parameters& parameters)
{
    std::copy(parameters.begin(), parameters.end(), signal.parameters.begin());
    signal.init();
}

zqBandSignals::zqBandSignals(
    const Parameters& bassParameters, const Parameters& midsParameters, const Parameters& highParameters)
{
    tune(bass, bassParameters);
    tune(mids, midsParameters);
    tune(high, highParameters);
}

void zqBandSignals::process(const zqSoundData& sound)
{
    bass.processSignal(sound.GetBass());
    mids.processSignal(sound.GetMids());
    high.processSignal(sound.GetHigh());
}
