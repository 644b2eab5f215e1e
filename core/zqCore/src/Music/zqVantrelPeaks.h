#pragma once

#include "zqBlockHistory.h"

#include <array>

class zqSoundData;

/// Finds peaks of amplitude and spectral energy, at most 300 a minute. They count as beats until `zqBeatGrid` knows a
/// tempo.
class zqVantrelPeaks
{
public:
    /// One sound block.
    void process(const zqSoundData* soundData);

    /// 1 on a block with a peak, 0.99 on the block behind it, else 0.
    float output() const { return m_output; }
    /// Tempo in bpm that the time between the last two peaks stands for; 0 before the second peak.
    float lastBpmApproximation() const { return m_lastBpmApproximation; }

private:
    static constexpr int WindowBlocks = 60;
    using Window = std::array<float, WindowBlocks>;

    void findAmplitudePeak();
    void findEnergyPeak();
    void firePeak();
    void countDownHold();
    void measureInterval();

    float m_output = 0;
    float m_lastOutput = 0;
    float m_lastBpmApproximation = 0;
    float m_sincePeak = 0; ///< seconds since the last peak block, that block not counted

    int m_hold = 0; ///< counts down by 2 a block after a peak; the next one needs 0
    bool m_amplitudePeak = false; ///< the peak under way is one of the amplitude
    bool m_amplitudeFell = false; ///< it is quiet again
    bool m_holdExtended = false;

    std::array<float, 3> m_lastRises{}; ///< of the three previous blocks, the most recent first
    Window m_amplitudes{};
    Window m_energies{};
    zqWarmUp m_warmUp;
};
