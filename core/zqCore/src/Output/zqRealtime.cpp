#include "zqRealtime.h"

#include <QDBusConnection>
#include <QDBusMessage>

#include <algorithm>
#include <csignal>
#include <mutex>
#include <pthread.h>
#include <sched.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

static constexpr uint Priority = 10; ///< low among real-time threads: above every usual one is enough
static constexpr int Niceness = -11; ///< as sound servers have it: twelve times the share of a usual thread
/// The service demands that a thread which doesn't sleep for so long is ended.
static constexpr rlim_t LongestRunUs = 200'000;

static void askService(const QString& method, const QVariant& priority)
{
    QDBusMessage request = QDBusMessage::createMethodCall(
        "org.freedesktop.RealtimeKit1", "/org/freedesktop/RealtimeKit1", "org.freedesktop.RealtimeKit1", method);
    request << qulonglong(syscall(SYS_gettid)) << priority;
    QDBusConnection::systemBus().send(request);
}

static struct sigaction s_formerAction;

/// The system warns a thread after half of the time.
static void limitRuns()
{
    rlimit limit{};
    getrlimit(RLIMIT_RTTIME, &limit);
    limit.rlim_max = std::min(limit.rlim_max, LongestRunUs);
    limit.rlim_cur = limit.rlim_max / 2;
    setrlimit(RLIMIT_RTTIME, &limit);
}

/// Whoever has worked for so long without a rest, as in a maker's library, goes on as a usual thread: a little later
/// the system would kill the program. To a usual thread the signal tells that the program's own time is used up.
static void leaveRealtime(int signal)
{
    if ((sched_getscheduler(0) & ~SCHED_RESET_ON_FORK) == SCHED_OTHER) {
        sigaction(signal, &s_formerAction, nullptr);
        raise(signal);
        return;
    }
    const sched_param usual{};
    sched_setscheduler(0, SCHED_OTHER | SCHED_RESET_ON_FORK, &usual);
    limitRuns(); // the system has put the next warning off by a second: too late for another thread
}

/// The program has set its own handler before any output loop begins.
static void heedWarnings()
{
    struct sigaction action = {};
    action.sa_handler = leaveRealtime;
    action.sa_flags = SA_RESTART;
    sigaction(SIGXCPU, &action, &s_formerAction);
}

void zqRealtime::raiseThisThread()
{
    sched_param parameters{};
    parameters.sched_priority = int(Priority);
    if (pthread_setschedparam(pthread_self(), SCHED_RR | SCHED_RESET_ON_FORK, &parameters) == 0)
        return;

    static std::once_flag isHeeded;
    std::call_once(isHeeded, heedWarnings);
    limitRuns();
    askService("MakeThreadRealtime", Priority);
}

void zqRealtime::favourThisThread()
{
    // What this thread starts is usual again.
    const sched_param parameters{};
    pthread_setschedparam(pthread_self(), SCHED_OTHER | SCHED_RESET_ON_FORK, &parameters);
    if (setpriority(PRIO_PROCESS, id_t(syscall(SYS_gettid)), Niceness) != 0)
        askService("MakeThreadHighPriority", Niceness);
}
