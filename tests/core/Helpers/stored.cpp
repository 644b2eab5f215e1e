#include "StoredClock.h"
#include "zqSettingsWrapper.h"

#include <gtest/gtest.h>

TEST(StoredObject, ComesBackAndResetsWhatHasAStandard)
{
    QSettings* settings = appSettings();
    settings->clear();
    EXPECT_EQ(StoredClock().get_speed(), 50);
    EXPECT_TRUE(StoredClock().get_isShown());

    StoredClock clock;
    clock.set_speed(70);
    clock.set_isShown(false);
    EXPECT_EQ(clock.appliedSpeed, 70);
    EXPECT_EQ(StoredClock().appliedSpeed, 70);
    EXPECT_FALSE(StoredClock().get_isShown());

    clock.reset();
    EXPECT_EQ(clock.appliedSpeed, 50);
    EXPECT_FALSE(clock.get_isShown());

    settings->setValue("clock/speed", 101);
    EXPECT_EQ(StoredClock().get_speed(), 30);
}
