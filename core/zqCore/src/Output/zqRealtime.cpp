#include "zqRealtime.h"

#include <QDBusConnection>
#include <QDBusMessage>

#include <algorithm>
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

void zqRealtime::raiseThisThread()
{
    sched_param parameters{};
    parameters.sched_priority = int(Priority);
    if (pthread_setschedparam(pthread_self(), SCHED_RR | SCHED_RESET_ON_FORK, &parameters) == 0)
        return;

    rlimit limit{};
    getrlimit(RLIMIT_RTTIME, &limit);
    limit.rlim_max = std::min(limit.rlim_max, LongestRunUs);
    limit.rlim_cur = limit.rlim_max;
    setrlimit(RLIMIT_RTTIME, &limit);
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
