#pragma once

#include <array>

struct zqMusic;

/// How much the music stands out right now, as the first four reactors hear it, in three mixes of 0 to 1. A dance track
/// averages 0.25 and reaches 1 on strong beats.
struct zqLoudness
{
    static zqLoudness of(const zqMusic& music);

    std::array<float, 4> levels{}; ///< by reactor, 0 to 1
    float peak = 0; ///< of the beat analyser, 0 to 1

    /// (L0 + L3) / 2
    float ends() const { return (levels[0] + levels[3]) / 2; }
    /// ((L0 + L1 + L2 + L3) / 4 + L1) / 2
    float full() const { return ((levels[0] + levels[1] + levels[2] + levels[3]) / 4 + levels[1]) / 2; }
    /// ((L0 + L1 + 2 peak) / 4 + L2) / 2
    float beats() const { return ((levels[0] + levels[1] + 2 * peak) / 4 + levels[2]) / 2; }
};

/// Jumps up with its input, and sinks faster and faster behind it.
class zqSinkingLevel
{
public:
    /// The time from 1 to 0.
    explicit zqSinkingLevel(float seconds = 0.5f)
        : m_seconds(seconds)
    {
    }

    float update(float input, float seconds);
    float value() const { return m_value; }

private:
    float m_seconds;
    float m_value = 0;
    float m_speed = 0; ///< a second
};

/// The same without the jump: it swells within a few frames.
class zqSwellingLevel
{
public:
    float update(float input, float seconds);
    float value() const { return m_value; }

private:
    zqSinkingLevel m_level;
    float m_value = 0;
};

/// Lifts quiet notes, so that they move a figure too: `exponent` below 1 lifts all, the logarithm to `base` most those
/// above 1 / base. 0 to 1.
float liftedLevel(float level, float exponent, float base);
