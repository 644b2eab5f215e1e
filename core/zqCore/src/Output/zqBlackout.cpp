#include "zqBlackout.h"

#include <QCoreApplication>

#include <atomic>
#include <csignal>
#include <cstdlib>
#include <ctime>
#include <initializer_list>

#include <unistd.h>

static constexpr timespec SeveralTurns{0, 100'000'000}; ///< of the output loops

static std::atomic<bool> s_hasBegun{false};
static struct sigaction s_formerActions[NSIG];

void zqBlackout::begin()
{
    s_hasBegun = true;
}

bool zqBlackout::hasBegun()
{
    return s_hasBegun;
}

void zqBlackout::endProgram()
{
    begin();
    nanosleep(&SeveralTurns, nullptr);
    _exit(1);
}

static void onCrash(int signal, siginfo_t* info, void*)
{
    zqBlackout::begin();
    nanosleep(&SeveralTurns, nullptr);
    sigaction(signal, &s_formerActions[signal], nullptr);
    // A faulty instruction runs again by itself, and so tells a debugger its place.
    const bool wasSent = info->si_code <= 0;
    if (wasSent)
        raise(signal);
}

void zqBlackout::precedeCrashes()
{
    struct sigaction action = {};
    action.sa_sigaction = onCrash;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT, SIGQUIT, SIGSYS, SIGTRAP}) {
        struct sigaction former = {};
        sigaction(signal, nullptr, &former);
        // A script's background jobs ignore the quit key: the show goes on.
        if (former.sa_handler == SIG_IGN || former.sa_sigaction == onCrash)
            continue;
        s_formerActions[signal] = former;
        sigaction(signal, &action, nullptr);
    }
}

static void onExit()
{
    if (QCoreApplication::instance())
        zqBlackout::endProgram();
}

void zqBlackout::precedeExit()
{
    // What belongs to a thread goes before static data, however late that was made.
    struct Thread
    {
        ~Thread() { onExit(); }
    };
    static thread_local Thread thread;
    std::atexit(onExit); // by any other thread
}
