#pragma once

#include <array>

/// Finds the strongest period and its phase in a stream with one value a sound block.
class zqBeatTracker
{
public:
    /// Shortest and longest period to look for, in values, at most 240.
    void set(unsigned minLag, unsigned maxLag);
    void add(float x);

    /// Cycles a value (1 / period), 0 while there is no beat.
    float bestbpm() const { return m_bestBpm; }
    /// Where in the period the newest value stands: 0 on the beat, rising to 1.
    float bestphase() const { return m_bestPhase; }

private:
    static constexpr unsigned MaxLag = 240;

    unsigned findBeat(unsigned lag) const;

    std::array<float, 3 * MaxLag> m_history{}; ///< newest first
    std::array<float, MaxLag> m_weights{};
    unsigned m_minLag = 3;
    unsigned m_maxLag = 0;
    unsigned m_lag = 0; ///< the best period, 0 for none
    unsigned m_offset = 0; ///< age of its newest beat
    float m_bestBpm = 0;
    float m_bestPhase = 0;
};
