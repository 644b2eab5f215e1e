#include "MachineWatch.h"

#include "zqRealtime.h"

#include <algorithm>
#include <array>
#include <pthread.h>
#include <sched.h>

using namespace std::chrono_literals;

static constexpr auto Sleep = 5ms;
static constexpr auto ShortestPause = 10ms;
static constexpr size_t RememberedPauses = 100;

MachineWatch::MachineWatch()
{
    cpu_set_t allowed;
    sched_getaffinity(0, sizeof(allowed), &allowed);
    for (unsigned i = 0; i < CPU_SETSIZE; i++)
        if (CPU_ISSET(i, &allowed))
            m_threads.emplace_back([this, i] { watch(i); });
}

MachineWatch::~MachineWatch()
{
    m_isStopping = true;
    for (std::thread& thread : m_threads)
        thread.join();
}

void MachineWatch::watch(unsigned processor)
{
    cpu_set_t own;
    CPU_ZERO(&own);
    CPU_SET(processor, &own);
    pthread_setaffinity_np(pthread_self(), sizeof(own), &own);
    zqRealtime::raiseThisThread();
    while (!m_isStopping) {
        const auto due = Clock::now() + Sleep;
        std::this_thread::sleep_until(due);
        const auto awake = Clock::now();
        if (awake - due < ShortestPause)
            continue;
        const std::lock_guard lock(m_mutex);
        m_count++;
        m_pauses.push_back({processor, due, awake});
        if (m_pauses.size() > RememberedPauses)
            m_pauses.pop_front();
    }
}

MachineWatch::Clock::duration MachineWatch::stoodStillSince(Clock::time_point begin) const
{
    // Others may be awake before the threads that note it.
    std::this_thread::sleep_for(2 * Sleep);
    std::array<Clock::duration, CPU_SETSIZE> sums{};
    const std::lock_guard lock(m_mutex);
    for (const Pause& pause : m_pauses)
        sums[pause.processor] += std::max(Clock::duration(0), pause.end - std::max(begin, pause.begin));
    return *std::max_element(sums.begin(), sums.end());
}
