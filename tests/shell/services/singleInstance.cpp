#include "zqSingleInstance.h"

#include <QDir>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>
#include <future>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <unistd.h>

TEST(SingleInstance, ASecondStartIsAnsweredByTheFirst)
{
    QTemporaryDir folder;
    const QString tooLongForASocket(120, 'x');
    for (const QString& storage : {folder.filePath("new/storage"), folder.filePath(tooLongForASocket)}) {
        auto first = std::make_unique<zqSingleInstance>(storage, nullptr);
        EXPECT_FALSE(first->isAnotherRunning());

        QSignalSpy messages(first.get(), &zqSingleInstance::messageReceived);
        auto second
            = std::async(std::launch::async, [&] { return zqSingleInstance(storage, nullptr).isAnotherRunning(); });
        ASSERT_TRUE(messages.wait());
        EXPECT_TRUE(second.get());

        first.reset();
        EXPECT_FALSE(zqSingleInstance(storage, nullptr).isAnotherRunning());
    }
}

TEST(SingleInstance, TakesTheLockOfOneThatIsJustEnding)
{
    QTemporaryDir folder;
    const auto lock = [&](QFile& file) {
        file.setFileName(folder.filePath("running.lock"));
        return file.open(QIODevice::ReadWrite) && flock(file.handle(), LOCK_EX | LOCK_NB) == 0;
    };
    QFile ending;
    ASSERT_TRUE(lock(ending));
    auto end = std::async(std::launch::async, [&] {
        QThread::msleep(800);
        ending.close();
    });
    const zqSingleInstance next(folder.path(), nullptr);
    EXPECT_FALSE(next.isAnotherRunning());
    end.get();
    QFile third;
    EXPECT_FALSE(lock(third));
}

/// While it lives, root obeys the permissions of files, too.
class AnotherUser
{
public:
    AnotherUser() { set(Nobody); }
    ~AnotherUser() { set(0); }

private:
    static constexpr uid_t Nobody = 65534;

    void set(uid_t user) const
    {
        if (m_isRoot && seteuid(user) != 0)
            ADD_FAILURE();
    }

    const bool m_isRoot = getuid() == 0;
};

TEST(SingleInstance, HeedsTheLockOfAnotherUser)
{
    QTemporaryDir folder;
    QFile lock(folder.filePath("running.lock"));
    ASSERT_TRUE(lock.open(QIODevice::ReadWrite));
    lock.setPermissions(QFile::ReadOwner | QFile::ReadGroup | QFile::ReadOther);
    QFile::setPermissions(folder.path(), QFile::Permissions(0x7777));
    const auto start = [&] {
        const AnotherUser user;
        return std::make_unique<zqSingleInstance>(folder.path(), nullptr);
    };
    EXPECT_FALSE(start()->isAnotherRunning());
    ASSERT_EQ(flock(lock.handle(), LOCK_EX | LOCK_NB), 0);
    const auto second = start();
    EXPECT_TRUE(second->isAnotherRunning()) << "though nobody answers";
    EXPECT_TRUE(second->isOtherOutOfReach());
}

TEST(SingleInstance, LetsNobodyElseHoldTheLock)
{
    QTemporaryDir folder;
    QFile::setPermissions(folder.path(), QFile::Permissions(0x7755));
    ASSERT_FALSE(zqSingleInstance(folder.path(), nullptr).isAnotherRunning());
    const AnotherUser user;
    EXPECT_EQ(QFile(folder.filePath("running.lock")).open(QIODevice::ReadOnly), getuid() != 0);
}

TEST(SingleInstance, StartsWhateverALockFileHolds)
{
    for (const QByteArray& left : {QByteArray(), QByteArray(40, '\0'), QByteArray("1\nRavelin\nother-machine\n")}) {
        QTemporaryDir folder;
        QFile file(folder.filePath("running.lock"));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(left);
        file.close();
        EXPECT_FALSE(zqSingleInstance(folder.path(), nullptr).isAnotherRunning()) << left.toStdString();
    }
    EXPECT_FALSE(zqSingleInstance("/proc/storage", nullptr).isAnotherRunning());
}

TEST(SingleInstance, KeepsAFolderThatIsReplaced)
{
    QTemporaryDir folder;
    const QString storage = folder.filePath("storage");
    zqSingleInstance first(storage, nullptr);
    ASSERT_TRUE(QDir(storage).removeRecursively());
    ASSERT_TRUE(QDir().mkpath(storage));
    ASSERT_TRUE(QTest::qWaitFor([&] { return QFile::exists(storage + "/running.socket"); }));

    QSignalSpy messages(&first, &zqSingleInstance::messageReceived);
    auto second = std::async(std::launch::async, [&] { return zqSingleInstance(storage, nullptr).isAnotherRunning(); });
    EXPECT_TRUE(messages.wait());
    EXPECT_TRUE(second.get());
}

TEST(SingleInstance, IsFoundWithoutAFolderAndTakesItOnceItCanBeMade)
{
    QTemporaryDir folder;
    QFile storage(folder.filePath("storage"));
    ASSERT_TRUE(storage.open(QIODevice::WriteOnly)); // as on a full disk
    const zqSingleInstance first(storage.fileName(), nullptr);
    EXPECT_FALSE(first.isAnotherRunning());
    QSignalSpy messages(&first, &zqSingleInstance::messageReceived);
    auto second = std::async(
        std::launch::async, [&] { return zqSingleInstance(storage.fileName(), nullptr).isAnotherRunning(); });
    EXPECT_TRUE(messages.wait());
    EXPECT_TRUE(second.get());

    storage.remove();
    ASSERT_TRUE(QDir().mkpath(storage.fileName()));
    EXPECT_TRUE(QTest::qWaitFor([&] { return QFile::exists(storage.fileName() + "/running.socket"); }));
}
