#include "zqSoundGate.h"

#include "zqBlockHistory.h"
#include "zqMathStat.h"

#include <QDebug>

#include <cmath>

static constexpr float Sensitivity = 0.6f;
static constexpr float DefaultThreshold = 1;
static constexpr float Thresholds[]
    = {0, 0.001f, 0.01f, 0.1f, 0.5f, 1, 2, 4, 6, 8, 10, 12, 14, 18, 24, 48, 100, 1000, 10000, 100000, 10000000};

void zqSoundGate::process(const zqSoundData* soundData)
{
    if (!soundData) {
        qDebug() << "zqSoundGate no pSoundData";
        return;
    }
    sliderValue = Sensitivity;
    if (m_lastSliderValue != sliderValue)
        computeSliderValue();

    m_levels.back() = blockLevel(*soundData);
    ageWindow(m_levels);
    m_silent = zqMathStat::getFloatAverage(m_levels.data(), m_levels.size()) <= m_threshold;
}

int zqSoundGate::computeSliderValue()
{
    const int index = static_cast<int>(std::floor((sliderValue + 1) * 10));
    const bool isInTable = index >= 0 && index < static_cast<int>(std::size(Thresholds));
    m_threshold = isInTable ? Thresholds[index] : DefaultThreshold;
    m_lastSliderValue = sliderValue;
    return index;
}
