#include "zqSilence.h"

#include <algorithm>

static constexpr float Inaudible = 0.0014f; ///< -57 dB: noise of -60 dB stays below it
static constexpr float Evenness = 1.41f; ///< 3 dB
static constexpr float FarBelow = 0.1f; ///< 20 dB
static constexpr float Loud = 0.25f; ///< -12 dB
static constexpr int HoldBlocks = 60;
static constexpr float RiseBlocks = 60; ///< in which the music's volume is followed
static constexpr float FallBlocks = 60 * 60;

void zqSilence::process(float volume)
{
    m_volumes[m_next++ % m_volumes.size()] = volume;
    if (volume < Inaudible || isNoise(volume)) {
        m_quietBlocks = std::min(m_quietBlocks + 1, HoldBlocks);
    } else {
        m_quietBlocks = 0;
        m_music += (volume - m_music) / (volume > m_music ? RiseBlocks : FallBlocks);
    }
    m_isSilent = m_quietBlocks == HoldBlocks || (m_isSilent && m_quietBlocks > 0);
}

bool zqSilence::isNoise(float volume) const
{
    if (volume > FarBelow * m_music)
        return false;
    const auto heard = m_volumes.begin() + long(std::min(m_next, m_volumes.size()));
    const auto [quietest, loudest] = std::minmax_element(m_volumes.begin(), heard);
    return *loudest < Evenness * *quietest;
}

bool zqSilence::isSteady() const
{
    constexpr size_t Tenth = 6; // blocks: the deep part of noise makes single ones uneven
    float quietest = 1;
    float loudest = 0;
    for (size_t tenth = 0; tenth < 10; ++tenth) {
        float power = 0;
        for (size_t i = 1; i <= Tenth; ++i) {
            const float volume = m_volumes[(m_next + m_volumes.size() - Tenth * tenth - i) % m_volumes.size()];
            power += volume * volume / Tenth;
        }
        quietest = std::min(quietest, power);
        loudest = std::max(loudest, power);
    }
    // An overdriven microphone makes loud music as even as noise.
    return loudest < Evenness * Evenness * quietest && loudest < Loud * Loud;
}
