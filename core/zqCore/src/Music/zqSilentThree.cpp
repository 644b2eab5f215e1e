#include "zqSilentThree.h"

#include "zqMathStat.h"

#include <QDebug>

#include <algorithm>

static constexpr float SilenceFactor = 5; ///< silence reaches up to this many times the quietest average

void zqSilentThree::process(const zqSoundData* soundData)
{
    if (!soundData) {
        qDebug() << "zqSilentThree no pSoundData";
        return;
    }
    m_levels.back() = blockLevel(*soundData);
    ageWindow(m_levels);
    if (!m_warmUp.step(m_levels.size()))
        return;

    const float average = zqMathStat::getFloatAverage(m_levels.data(), m_levels.size());
    followExtremes(average);
    // Inclusive, so that an input without any sound is silent: its quietest average is 0.
    m_hold.update(average <= SilenceFactor * m_minAverage);
}

void zqSilentThree::followExtremes(float average)
{
    m_maxAverage = std::max(m_maxAverage, average);
    if (average > 0)
        m_minAverage = std::min(m_minAverage, average);

    if (10 * m_minAverage > m_maxAverage)
        m_minAverage = m_maxAverage / 30;
    m_minAverage = std::max(m_minAverage, m_maxAverage / 100);
}
