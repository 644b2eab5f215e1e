#include "zqVantrelPeaks.h"

#include "AudioBlock.h"
#include "zqEnergyRise.h"
#include "zqMathStat.h"
#include "zqMaths.h"

static constexpr int HoldLength = 24;
static constexpr int HoldPerBlock = 2;
static constexpr int HoldExtension = 6; ///< once more, when the sound fell silent meanwhile
static constexpr float AmplitudeThreshold = 0.06f;
static constexpr float SteadyRiseThreshold = 0.3f;

void zqVantrelPeaks::process(const zqSoundData* soundData)
{
    if (!soundData)
        return;

    ageWindow(m_amplitudes);
    m_amplitudes.back() = blockLevel(*soundData);
    ageWindow(m_energies);
    m_energies.back() = weightedEnergy(*soundData, {{41, 3}, {100, 10}, {130, 6}, {300, 3}});

    m_output = 0;
    if (m_warmUp.step(WindowBlocks)) {
        findEnergyPeak();
        findAmplitudePeak();
        countDownHold();
    }
    measureInterval();
    m_lastOutput = m_output;
}

void zqVantrelPeaks::findEnergyPeak()
{
    const zqEnergyRise rise = measureRise(m_energies.data(), WindowBlocks);
    const float steadyRise = (rise.newest + m_lastRises[0] + m_lastRises[1] + m_lastRises[2]) / 4;
    if (m_hold == 0 && (rise.standsOutBy(1) || steadyRise > SteadyRiseThreshold))
        firePeak();
    m_lastRises = {rise.newest, m_lastRises[0], m_lastRises[1]};
}

void zqVantrelPeaks::findAmplitudePeak()
{
    const float loudest = zqMathStat::getMaxFloatValue(m_amplitudes.data(), WindowBlocks);
    const float level = loudest > 0 ? m_amplitudes.back() / loudest : 0;
    const float sharpened = level * zqMaths::normExp(level, 4) * zqMaths::normExp(level, 8);

    if (sharpened < AmplitudeThreshold && m_amplitudePeak)
        m_amplitudeFell = true;
    if (sharpened > AmplitudeThreshold && m_hold == 0) {
        firePeak();
        m_amplitudePeak = true;
    }
}

void zqVantrelPeaks::firePeak()
{
    m_hold = HoldLength;
    m_output = 1;
}

void zqVantrelPeaks::countDownHold()
{
    if (m_hold == 0)
        return;

    m_hold -= HoldPerBlock;
    if (m_hold < HoldExtension && m_amplitudeFell && !m_holdExtended) {
        m_holdExtended = true;
        m_hold = HoldExtension;
    }
    if (m_hold == 0)
        m_amplitudePeak = m_amplitudeFell = m_holdExtended = false;
}

void zqVantrelPeaks::measureInterval()
{
    const bool isPeak = m_output == 1;
    if (m_lastOutput == 1)
        m_output = 0.99f;
    if (!isPeak) {
        m_sincePeak += AudioBlock::Seconds;
        return;
    }
    if (m_sincePeak > 0)
        m_lastBpmApproximation = 60 / m_sincePeak;
    m_sincePeak = 0;
}
