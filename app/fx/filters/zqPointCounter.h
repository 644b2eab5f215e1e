#pragma once

#include <atomic>

/// Tells when a number of points have passed through all filters of a kind together. Threads may miscount a little
/// when they share one.
class zqPointCounter
{
public:
    explicit constexpr zqPointCounter(int points)
        : m_last(points - 1)
    {
    }
    /// Counts one point.
    bool isDue()
    {
        const int count = m_count.load(std::memory_order_relaxed);
        m_count.store(count < m_last ? count + 1 : 0, std::memory_order_relaxed);
        return count >= m_last;
    }

private:
    int m_last;
    std::atomic<int> m_count{0};
};
