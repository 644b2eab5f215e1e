#include "FakeGame.h"
#include "zqGameTimer.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

#include <thread>

class GameTimer : public testing::Test
{
protected:
    void start()
    {
        timer.start();
        QCoreApplication::processEvents();
    }

    FakeGame::Engine engine;
    int steps = 0;
    zqGameTimer timer{&engine, 15, [this] {
                          if (++steps == stopAt)
                              timer.stop();
                      }};
    int stopAt = -1;
};

TEST_F(GameTimer, KeepsItsPaceOnLateTicks)
{
    timer.advanceTo(1000);
    EXPECT_EQ(steps, 0) << "not started";
    start();
    for (int ms = 0; ms <= 1500; ms += 20)
        timer.advanceTo(ms);
    EXPECT_EQ(steps, 100);

    timer.advanceTo(60000);
    EXPECT_LE(steps, 110) << "after a long stall";
}

TEST_F(GameTimer, ReturnsWithoutAnInterval)
{
    timer.setInterval(0);
    start();
    timer.advanceTo(10);
    EXPECT_EQ(steps, 10);
}

TEST_F(GameTimer, StopsAtOnceAndStartsFromAnyThread)
{
    stopAt = 2;
    std::thread([this] { timer.start(); }).join();
    EXPECT_TRUE(timer.isRunning());
    QCoreApplication::processEvents();
    timer.advanceTo(100);
    EXPECT_EQ(steps, 2);
    EXPECT_FALSE(timer.isRunning());

    start();
    timer.advanceTo(14);
    EXPECT_EQ(steps, 2) << "a new start waits a whole interval";
    timer.advanceTo(15);
    EXPECT_EQ(steps, 3);
}
