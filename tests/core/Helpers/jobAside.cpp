#include "zqJobAside.h"

#include <QSemaphore>
#include <gtest/gtest.h>

#include <vector>

TEST(JobAside, DeliversOnlyWhatIsStillWanted)
{
    QSemaphore begun, mayEnd;
    std::vector<int> delivered;
    const auto startSlow = [&](zqJobAside& job, int result) {
        job.start(
            [&, result] {
                begun.release();
                mayEnd.acquire();
                return result;
            },
            [&](int value) { delivered.push_back(value); });
    };

    zqJobAside replaced;
    startSlow(replaced, 1);
    begun.acquire();
    startSlow(replaced, 2);
    {
        zqJobAside abandoned;
        startSlow(abandoned, 3);
    }
    mayEnd.release(3);
    QThreadPool::globalInstance()->waitForDone();
    EXPECT_EQ(delivered, std::vector<int>{2});
}
