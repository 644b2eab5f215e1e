#pragma once

#include <chrono>
#include <map>
#include <string>

/// What the system tells of a thread of this process: on a busy machine a thread that is ready may have to wait for a
/// processor, which is not the program's fault.
struct Scheduling
{
    std::chrono::nanoseconds running{0};
    std::chrono::nanoseconds waiting{0}; ///< ready to run, without a processor
    long freshPages = 0; ///< of memory, touched for the first time: on some virtual machines that takes 0.03 ms each

    Scheduling operator-(const Scheduling& earlier) const
    {
        return {running - earlier.running, waiting - earlier.waiting, freshPages - earlier.freshPages};
    }

    static Scheduling ofThread(int threadId);
    /// By the threads' ids.
    static std::map<int, Scheduling> ofAllThreads();
    /// The busy and the waiting threads since an earlier look, in one line.
    static std::string since(const std::map<int, Scheduling>& before);
};
