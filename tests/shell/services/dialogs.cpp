#include "zqDialogs.h"

#include <QCoreApplication>
#include <QSemaphore>
#include <QTimer>
#include <gtest/gtest.h>

TEST(WorkAside, IsToldToStopWhenTheProgramEnds)
{
    QSemaphore end;
    bool isTold = false;
    QTimer::singleShot(0, [&] {
        QTimer::singleShot(0, QCoreApplication::instance(), &QCoreApplication::quit);
        EXPECT_FALSE(zqDialogs::doAside([&] { isTold = end.tryAcquire(1, 10000); }, [&] { end.release(); }));
    });
    QCoreApplication::exec();
    EXPECT_TRUE(isTold);
    EXPECT_TRUE(zqDialogs::doAside([] {}));
}
