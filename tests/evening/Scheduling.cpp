#include "Scheduling.h"

#include <filesystem>
#include <fstream>
#include <limits>

using namespace std::chrono;
using namespace std::chrono_literals;

static const std::string Threads = "/proc/self/task/";

static long freshPagesOf(int threadId)
{
    std::ifstream file(Threads + std::to_string(threadId) + "/stat");
    file.ignore(std::numeric_limits<std::streamsize>::max(), ')'); // ends the name
    std::string other;
    for (int i = 0; i < 7; i++)
        file >> other;
    long count = 0;
    file >> count;
    return count;
}

Scheduling Scheduling::ofThread(int threadId)
{
    std::ifstream file(Threads + std::to_string(threadId) + "/schedstat");
    long long running = 0, waiting = 0;
    file >> running >> waiting;
    return {nanoseconds(running), nanoseconds(waiting), freshPagesOf(threadId)};
}

std::map<int, Scheduling> Scheduling::ofAllThreads()
{
    std::map<int, Scheduling> all;
    std::error_code gone;
    for (const auto& entry : std::filesystem::directory_iterator(Threads, gone)) {
        const int threadId = std::stoi(entry.path().filename());
        all[threadId] = ofThread(threadId);
    }
    return all;
}

static std::string inMilliseconds(nanoseconds time)
{
    return std::to_string(duration_cast<milliseconds>(time).count());
}

std::string Scheduling::since(const std::map<int, Scheduling>& before)
{
    std::string text;
    for (const auto& [threadId, now] : ofAllThreads()) {
        const auto found = before.find(threadId);
        const Scheduling then = found == before.end() ? Scheduling() : found->second;
        const Scheduling meanwhile = now - then;
        if (meanwhile.running + meanwhile.waiting < 10ms)
            continue;
        std::string name;
        std::getline(std::ifstream(Threads + std::to_string(threadId) + "/comm"), name);
        text += " " + name + " ran " + inMilliseconds(meanwhile.running) + " waited "
            + inMilliseconds(meanwhile.waiting) + ";";
    }
    return text;
}
