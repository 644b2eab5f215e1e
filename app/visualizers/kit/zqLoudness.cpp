#include "zqLoudness.h"

#include "zqClamp.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqVantrelBeat.h"

#include <algorithm>
#include <cmath>

zqLoudness zqLoudness::of(const zqMusicManager& music)
{
    return {{music.m_musicReactor1->statOutput, music.m_musicReactor2->statOutput, music.m_musicReactor3->statOutput,
                music.m_musicReactor4->statOutput},
        clamp01(music.m_vantrelBeat->realTimePeak)};
}

float zqSinkingLevel::update(float input, float seconds)
{
    m_speed += 2 / (m_seconds * m_seconds) * seconds;
    m_value = std::max(0.0f, m_value - m_speed * seconds);
    if (input > m_value) {
        m_value = input;
        m_speed = 0;
    }
    return m_value;
}

float zqSwellingLevel::update(float input, float seconds)
{
    constexpr float RisePerSecond = 30; // share of the way
    m_value += (m_level.update(input, seconds) - m_value) * clamp01(RisePerSecond * seconds);
    return m_value;
}

float liftedLevel(float level, float exponent, float base)
{
    level = std::pow(clamp01(level), exponent);
    return clamp01(std::max(level, std::log(level) / std::log(base) + 1));
}
