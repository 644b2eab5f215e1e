#include "zqThreadRules.h"

#include <gtest/gtest.h>

TEST(ThreadRules, EndWhoeverBreaksThem)
{
    EXPECT_DEATH(std::thread([] { mainThreadOnly("load"); }).join(), "only the main thread may call load");

    struct Content
    {
        bool isLockedByCaller() const { return isLocked; }
        bool isLocked;
    };
    const Content held{true};
    EXPECT_DEATH(withoutLockOf(&held, "show"), "lock may call show");
    const Content free{false};
    withoutLockOf(&free, "show");
    mainThreadOnly("load");
}
