#pragma once

#include "zqBlockHistory.h"

#include <array>
#include <atomic>

/// Tells the beat-stepped visualizers whether the music has stopped, and how even it is.
class zqVantrelGate
{
public:
    /// One sound block's mono level (`zqAudioBasic::mono`).
    void basicMono(float level);

    /// What was judged for all who ask.
    void setSilent(bool isSilent) { m_isSilent = isSilent; }

    bool isSilent() const { return m_isSilent; }
    float average() const { return m_average; } ///< mean level of the last 40 blocks
    float maxAmpDiff() const { return m_ampDiff; } ///< loudest minus quietest of them
    float debug() const { return m_debugValue; } ///< how far the two lie apart, relative to the latter
    float minAverage() const { return 1e10f; }

private:
    std::array<float, 40> m_levels{};
    float m_average = 0;
    float m_ampDiff = 0;
    float m_debugValue = 0;
    zqWarmUp m_warmUp;
    std::atomic<bool> m_isSilent{true}; ///< new figures ask from the window
};
