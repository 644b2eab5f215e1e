#include "MainThreadWatch.h"

#include "Scheduling.h"

#include <QMetaObject>
#include <QTime>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <pthread.h>
#include <string>
#include <unistd.h>

using namespace std::chrono;
using namespace std::chrono_literals;

static constexpr int TraceSignal = SIGUSR2;
static constexpr int LongestTrace = 60;
static constexpr int PrintedFunctions = 14;

static void* s_trace[LongestTrace];
static std::atomic<int> s_traceLength{0};
static pthread_t s_mainThread;

/// A signal at the wrong moment would hang a sanitizer.
static bool isSanitized()
{
    return dlsym(RTLD_DEFAULT, "__tsan_init") || dlsym(RTLD_DEFAULT, "__asan_init");
}

static void takeTrace(int)
{
    s_traceLength = backtrace(s_trace, LongestTrace);
}

/// The functions of the trace that have a name, from the innermost one on.
static std::string traceText()
{
    std::string text;
    int printed = 0;
    // The first two are the signal's own.
    for (int i = 2; i < s_traceLength && printed < PrintedFunctions; i++) {
        Dl_info info;
        if (!dladdr(s_trace[i], &info) || !info.dli_sname)
            continue;
        int status = 0;
        char* name = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status);
        text += std::string("        ") + (name ? name : info.dli_sname) + "\n";
        std::free(name);
        printed++;
    }
    return text;
}

MainThreadWatch::MainThreadWatch(const std::atomic<const char*>& deed)
    : m_deed(deed)
    , m_mainThread(gettid())
{
    s_mainThread = pthread_self();
    // The first trace loads a library, which a signal handler must not do.
    takeTrace(0);
    std::signal(TraceSignal, takeTrace);
    m_thread = std::thread([this] { run(); });
}

MainThreadWatch::~MainThreadWatch()
{
    m_isStopping = true;
    m_thread.join();
}

void MainThreadWatch::run()
{
    while (!m_isStopping) {
        awaitAnswer();
        std::this_thread::sleep_for(10ms);
    }
}

void MainThreadWatch::awaitAnswer()
{
    const Scheduling before = Scheduling::ofThread(m_mainThread);
    const auto start = steady_clock::now();
    m_isAnswered = false;
    QMetaObject::invokeMethod(
        this, [this] { m_isAnswered = true; }, Qt::QueuedConnection);

    static const bool canTrace = !isSanitized();
    bool hasTrace = false;
    while (!m_isAnswered && !m_isStopping) {
        std::this_thread::sleep_for(2ms);
        if (canTrace && !hasTrace && steady_clock::now() - start > Patience) {
            pthread_kill(s_mainThread, TraceSignal);
            hasTrace = true;
        }
    }
    const Scheduling after = Scheduling::ofThread(m_mainThread);
    const nanoseconds waited = after.waiting - before.waiting;
    const nanoseconds took = steady_clock::now() - start;
    if (m_isStopping)
        return;
    m_slowest = std::max(m_slowest.load(), duration_cast<milliseconds>(took - waited));
    if (took - waited > Patience)
        report(took, waited, after.running - before.running, hasTrace);
}

void MainThreadWatch::report(nanoseconds took, nanoseconds waited, nanoseconds ran, bool hasTrace)
{
    const auto own = duration_cast<milliseconds>(took - waited);
    m_lateAnswers++;
    std::fprintf(stderr,
        "%s LATE the window answered after %lld ms (%lld of them at work) and %lld ms without a processor, after: "
        "%s\n%s",
        qPrintable(QTime::currentTime().toString()), static_cast<long long>(own.count()),
        static_cast<long long>(duration_cast<milliseconds>(ran).count()),
        static_cast<long long>(duration_cast<milliseconds>(waited).count()), m_deed.load(),
        hasTrace ? traceText().c_str() : "");
}
