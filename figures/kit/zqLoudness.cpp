#include "zqLoudness.h"

#include "zqClamp.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

zqLoudness zqLoudness::of(const zqMusic& music)
{
    return {{music.reactor1.stat, music.reactor2.stat, music.reactor3.stat, music.reactor4.stat}, clamp01(music.rise)};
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
