#include "zqRealtime.h"

#include <gtest/gtest.h>

#include <csignal>
#include <ctime>
#include <sched.h>
#include <unistd.h>

static volatile std::sig_atomic_t s_isProgramMeant = 0;

TEST(Realtime, EndsForWhoWorksWithoutARestAndNotWithTheProgram)
{
    const auto work = [] {
        std::signal(SIGXCPU, [](int) { _exit(s_isProgramMeant ? 0 : 3); });
        // Root stands in for the service, which lets a user's thread run at once.
        const sched_param granted{1};
        sched_setscheduler(0, SCHED_RR, &granted);
        constexpr uid_t Nobody = 65534;
        if (geteuid() == 0 && setuid(Nobody) != 0)
            _exit(2);
        zqRealtime::raiseThisThread();
        while (std::clock() < CLOCKS_PER_SEC / 2)
            ;
        s_isProgramMeant = 1;
        raise(SIGXCPU); // now it means the program's own time
        _exit(1);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(work(), testing::ExitedWithCode(0), "");
}
