#include "Settings.h"
#include "TestShell.h"
#include "zqNotificationManager.h"

#include <gtest/gtest.h>

TEST(Services, AreFoundFromWhenTheyAreMadeUntilTheProgramEnds)
{
    FreshSettings fresh;
    bool isFoundAtEnd = true;
    {
        TestShell shell;
        EXPECT_EQ(findService<zqFxManager>(), shell.effects);
        EXPECT_FALSE(findService<zqNotificationManager>()) << "this program has none";
        // The settings are deleted after the effects.
        QObject::connect(shell.effects, &QObject::destroyed, [&] { isFoundAtEnd = findService<zqSetup>(); });
    }
    EXPECT_FALSE(isFoundAtEnd);
}
