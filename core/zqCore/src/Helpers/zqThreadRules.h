#pragma once

#include <QtGlobal>

#include <thread>

/// Rules of threads and locks. Whoever breaks one hangs or crashes a show, though maybe not on his own evening. So
/// tests watch them, and end at the first that is broken; the program itself doesn't ask.
class zqThreadRules
{
public:
    /// Called by the main thread.
    static void watch() { s_mainThread = std::this_thread::get_id(); }
    static bool areWatched() { return s_mainThread != std::thread::id(); }
    static bool isMainThread() { return std::this_thread::get_id() == s_mainThread; }

    static void demand(bool isKept, const char* rule, const char* function)
    {
        if (!isKept)
            qFatal("A rule is broken: %s %s", rule, function);
    }

private:
    static inline std::thread::id s_mainThread;
};

/// The first line of a function that only the main thread may call: `mainThreadOnly(Q_FUNC_INFO)`.
inline void mainThreadOnly(const char* function)
{
    if (zqThreadRules::areWatched())
        zqThreadRules::demand(zqThreadRules::isMainThread(), "only the main thread may call", function);
}

/// The same for one that waits for the task, which may be waiting for this visualizer's or game's lock.
template <class Content> void withoutLockOf(const Content* content, const char* function)
{
    if (zqThreadRules::areWatched() && content)
        zqThreadRules::demand(!content->isLockedByCaller(), "nobody who holds a visualizer's lock may call", function);
}
