#include "zqRealtime.h"

#include <QDBusConnection>
#include <QDBusMessage>

#include <algorithm>
#include <pthread.h>
#include <sched.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

static constexpr int Priority = 10; ///< low among real-time threads: above every usual one is enough
/// The service demands that a thread which doesn't sleep for so long is ended.
static constexpr rlim_t LongestRunUs = 200'000;

void zqRealtime::raiseThisThread()
{
    sched_param parameters{};
    parameters.sched_priority = Priority;
    if (pthread_setschedparam(pthread_self(), SCHED_RR | SCHED_RESET_ON_FORK, &parameters) == 0)
        return;

    rlimit limit{};
    getrlimit(RLIMIT_RTTIME, &limit);
    limit.rlim_max = std::min(limit.rlim_max, LongestRunUs);
    limit.rlim_cur = limit.rlim_max;
    setrlimit(RLIMIT_RTTIME, &limit);
    QDBusMessage request = QDBusMessage::createMethodCall("org.freedesktop.RealtimeKit1",
        "/org/freedesktop/RealtimeKit1", "org.freedesktop.RealtimeKit1", "MakeThreadRealtime");
    request << qulonglong(syscall(SYS_gettid)) << uint(Priority);
    QDBusConnection::systemBus().send(request);
}
