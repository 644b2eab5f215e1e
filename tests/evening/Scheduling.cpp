#include "Scheduling.h"

#include <fstream>
#include <string>

Scheduling Scheduling::ofThread(int threadId)
{
    std::ifstream file("/proc/self/task/" + std::to_string(threadId) + "/schedstat");
    long long running = 0, waiting = 0;
    file >> running >> waiting;
    return {std::chrono::nanoseconds(running), std::chrono::nanoseconds(waiting)};
}
