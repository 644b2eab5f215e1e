#pragma once

#include <atomic>
#include <chrono>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

/// Notes when a processor of the machine stands still, as those of virtual ones do while others use them: a thread that
/// comes before all others there wakes up late. What waits for it meanwhile is not the program's fault.
class MachineWatch
{
public:
    using Clock = std::chrono::steady_clock;

    MachineWatch();
    ~MachineWatch();

    /// By the processor that stood still for the longest time.
    Clock::duration stoodStillSince(Clock::time_point begin) const;
    int pauses() const { return m_count; }

private:
    struct Pause
    {
        unsigned processor;
        Clock::time_point begin, end;
    };

    void watch(unsigned processor);

    mutable std::mutex m_mutex;
    std::deque<Pause> m_pauses; ///< of late
    std::atomic<int> m_count{0};
    std::atomic<bool> m_isStopping{false};
    std::vector<std::thread> m_threads; ///< one for each processor that the program may use
};
