#pragma once

#include "MachineWatch.h"
#include "Scheduling.h"
#include "quarrixsimulation.h"

#include <atomic>
#include <deque>
#include <map>
#include <memory>
#include <thread>

/// Looks at what the simulated projectors get: they never run dry for longer than a frame, and no bright beam stands
/// still unless the content asked for it.
class ProjectorWatch
{
public:
    ProjectorWatch(const std::atomic<const char*>& deed, const MachineWatch& machine);
    ~ProjectorWatch();

    int droughts() const { return m_droughts; }
    int standingBeams() const { return m_standingBeams; }

private:
    using Clock = std::chrono::steady_clock;

    void run();
    void lookForDroughts();
    void lookForStandingBeams();

    const std::atomic<const char*>& m_deed;
    const MachineWatch& m_machine;
    std::atomic<bool> m_isStopping{false};
    std::atomic<int> m_droughts{0};
    std::atomic<int> m_standingBeams{0};
    std::map<std::shared_ptr<quarrix::SimulatedDevice>, int> m_fed; ///< for how many looks in a row
    Clock::time_point m_looseAt; ///< when content last switched the dimming off
    /// A quarter of a second ago and earlier: tells who had no processor.
    std::deque<std::map<int, Scheduling>> m_scheduling;
    std::thread m_thread;
};
