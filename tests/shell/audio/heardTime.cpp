#include "zqHeardTime.h"

#include <gtest/gtest.h>

TEST(HeardTime, FollowsReportsAndNeverGoesBack)
{
    for (const double error : {-0.08, 0.05, -2.0, 1.0}) {
        zqHeardTime time;
        EXPECT_EQ(time.at(100), 0) << "nothing is heard yet";
        time.start(0, 100);
        double last = 0;
        for (int tick = 1; tick <= 600; ++tick) {
            const double now = 100 + tick / 60.0;
            if (tick % 12 == 0 && tick > 60)
                time.hear(now - 100 + error, now);
            const double place = time.at(now);
            EXPECT_GE(place, last) << error << " at " << now;
            EXPECT_LE(place - last, 0.06) << "a jump: " << error << " at " << now;
            last = place;
        }
        EXPECT_NEAR(last, 10 + error, 0.01);
    }
}

TEST(HeardTime, RunsOnWithoutReportsAndRestsInAPause)
{
    zqHeardTime time;
    time.start(5, 0);
    time.hear(6.1, 1);
    EXPECT_NEAR(time.at(61), 66.1, 1e-6);
    time.pause(61);
    time.hear(80, 70);
    EXPECT_NEAR(time.at(100), 66.1, 1e-6);
    time.start(time.at(100), 100);
    EXPECT_NEAR(time.at(101), 67.1, 1e-6);
}
