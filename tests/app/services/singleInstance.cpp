#include "zqSingleInstance.h"

#include <QSignalSpy>
#include <QTemporaryDir>
#include <gtest/gtest.h>

TEST(SingleInstance, ASecondStartSpeaksToTheFirst)
{
    QTemporaryDir folder;
    const QString storage = folder.filePath("new/storage");
    auto first = std::make_unique<zqSingleInstance>(storage, nullptr);
    EXPECT_FALSE(first->isAnotherRunning());

    QSignalSpy messages(first.get(), &zqSingleInstance::messageReceived);
    const zqSingleInstance second(storage, nullptr);
    EXPECT_TRUE(second.isAnotherRunning());
    EXPECT_TRUE(second.sendMessage("show"));
    ASSERT_TRUE(messages.count() || messages.wait(2000));
    EXPECT_EQ(messages[0][0], "show");

    first.reset();
    EXPECT_FALSE(zqSingleInstance(storage, nullptr).isAnotherRunning());
}

TEST(SingleInstance, StartsWhereNothingCanBeWritten)
{
    EXPECT_FALSE(zqSingleInstance("/proc/storage", nullptr).isAnotherRunning());
}
