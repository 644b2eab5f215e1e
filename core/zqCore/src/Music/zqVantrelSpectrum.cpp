#include "zqVantrelSpectrum.h"

#include "zqMathStat.h"
#include "zqSoundData.h"

#include <QDebug>

#include <algorithm>

static constexpr float HistoryDecay = 0.9f;
static constexpr float LoudestCredit = 1.4f;

void zqVantrelSpectrum::process(const zqSoundData* soundData)
{
    if (!soundData) {
        qDebug() << "zqVantrelSpectrum no pSoundData";
        return;
    }
    soundData->GetFullFFT(fft, true, false);
    doSprectrumStats();
}

void zqVantrelSpectrum::doSprectrumStats()
{
    for (float& dominance : history)
        dominance *= HistoryDecay;
    history[zqMathStat::getKeyForMaxFloatValue(fft.data(), BinCount)] += LoudestCredit;
}

int zqVantrelSpectrum::getMaxBinForHzInterval(float fromHz, float toHz) const
{
    const auto binAt = [](float hz) {
        return static_cast<int>(std::clamp(hz / zqSoundData::BinHz, 0.0f, BinCount - 1.0f));
    };
    const int first = binAt(fromHz);
    const int end = std::min(std::max(binAt(toHz), first + 1), BinCount - 1);
    if (first + 1 >= end)
        return first;
    return first + zqMathStat::getKeyForMaxFloatValue(history.data() + first, end - first);
}
