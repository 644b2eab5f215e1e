#include "MainThreadWatch.h"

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

MainThreadWatch::MainThreadWatch(const std::atomic<const char*>& deed, const MachineWatch& machine)
    : m_deed(deed)
    , m_machine(machine)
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
        if (canTrace && !hasTrace && steady_clock::now() - start > Patience / 2) {
            pthread_kill(s_mainThread, TraceSignal);
            hasTrace = true;
        }
    }
    const nanoseconds took = steady_clock::now() - start;
    if (!m_isStopping && took > Patience)
        judge(start, took, Scheduling::ofThread(m_mainThread) - before, hasTrace ? traceText() : "");
}

/// A late answer is the program's fault unless the machine had no time for it.
void MainThreadWatch::judge(
    steady_clock::time_point start, nanoseconds took, const Scheduling& meanwhile, const std::string& trace)
{
    const nanoseconds still = m_machine.stoodStillSince(start);
    const nanoseconds own = took - meanwhile.waiting - still;
    const bool isWaitForScreen
        = meanwhile.running - still < Patience && trace.find("xcb_wait_for_reply") != std::string::npos;
    if (own <= Patience || isWaitForScreen) {
        m_excusedAnswers++;
        return;
    }
    m_lateAnswers++;
    m_slowest = std::max(m_slowest.load(), duration_cast<milliseconds>(own));
    std::fprintf(stderr,
        "%s LATE the window answered after %d ms of its own, %d of them at work, with %ld fresh pages, after: %s\n%s",
        qPrintable(QTime::currentTime().toString()), int(duration_cast<milliseconds>(own).count()),
        int(duration_cast<milliseconds>(meanwhile.running - still).count()), meanwhile.freshPages, m_deed.load(),
        trace.c_str());
}
