#pragma once

#include <array>
#include <cstddef>

/// Tells silence from music, once for all who ask: by the sound as it came, for the automatic gain would lift the noise
/// of an open input to the level of music.
class zqSilence
{
public:
    /// One sound block's volume: its root mean square, 1 at full scale.
    void process(float volume);
    bool isSilent() const { return m_isSilent; }
    /// Whether the last second was as even as the noise and hum of an open microphone.
    bool isSteady() const;

private:
    /// As even as noise is, and far below the music before it.
    bool isNoise(float volume) const;

    std::array<float, 5 * 60> m_volumes{}; ///< of the last 5 s, a ring
    size_t m_next = 0; ///< counted since the start
    float m_music = 0.25f; ///< volume of the music heard last; that of usual music before there was any
    int m_quietBlocks = 0; ///< in a row
    bool m_isSilent = true;
};
