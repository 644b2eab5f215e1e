#include "HummingServer.h"
#include "zqServerInputDevice.h"
#include "zqSoundAnalyzer.h"
#include "zqSoundDeviceManager.h"

#include <QSignalSpy>
#include <QThread>
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>

/// The first input that is listed.
static bool waitFor(const QString& input, const zqSoundDeviceManager& manager)
{
    return QTest::qWaitFor(
        [&] { return manager.getAvailableDevices(zqSoundDeviceInfo::AudioInput).value(0).name() == input; });
}

TEST(SoundServer, IsHeardWheneverItIsThere)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    const zqSoundDeviceInfo hum(zqSoundDeviceInfo::AudioInput, "hum");
    HummingServer server;
    server.send(SIGSTOP);
    zqSoundDeviceManager manager;
    EXPECT_TRUE(manager.getAvailableDevices(zqSoundDeviceInfo::AudioInput).isEmpty());
    QSignalSpy found(&manager, &zqSoundDeviceManager::inputsFound);
    server.send(SIGCONT);
    ASSERT_TRUE(found.wait());
    EXPECT_EQ(manager.getAvailableDevices(zqSoundDeviceInfo::AudioInput), QList{hum});

    std::atomic<qlonglong> longest{0};
    QObject::connect(
        manager.findChild<zqServerInputDevice*>(), &zqSoundInterface::soundUpdated, &manager,
        [&](const char*, qlonglong bytes) { longest = std::max(longest.load(), bytes); }, Qt::DirectConnection);
    const auto isHeard = [&] {
        return longest > 0;
    };
    manager.setDeviceInfo(hum);
    EXPECT_TRUE(QTest::qWaitFor(isHeard));
    EXPECT_LE(longest, 4 * zqSoundAnalyzer::MaxDeliveryFrames) << "the rest would be lost";

    server.kill();
    QTest::qWait(100);
    longest = 0;
    ASSERT_TRUE(server.start());
    EXPECT_TRUE(QTest::qWaitFor(isHeard, 10000));
}

TEST(SoundServer, IsFoundWhenItStartsLater)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    HummingServer server;
    server.kill();
    zqSoundDeviceManager manager;
    QSignalSpy found(&manager, &zqSoundDeviceManager::inputsFound);
    ASSERT_TRUE(server.start());
    ASSERT_TRUE(found.wait(10000));
    EXPECT_EQ(manager.getAvailableDevices(zqSoundDeviceInfo::AudioInput).value(0).name(), "hum");
}

TEST(SoundServer, ListsACardThatComesInPlaceOfTheDummy)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    HummingServer server;
    zqSoundDeviceManager manager;
    ASSERT_TRUE(waitFor("hum", manager));
    QProcess::execute("pactl", {"unload-module", "module-sine-source"});
    QProcess::execute("pactl", {"load-module", "module-sine-source", "source_name=card"});
    EXPECT_TRUE(waitFor("card", manager));
}

TEST(SoundServer, IsHeardWhileTheWindowHangs)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    HummingServer server;
    zqSoundDeviceManager manager;
    ASSERT_TRUE(waitFor("hum", manager));
    QThread analysis;
    manager.analyzer()->moveToThread(&analysis);
    analysis.start();
    std::atomic<int> blocks{0};
    QObject::connect(
        manager.analyzer(), &zqSoundAnalyzer::audioBlockUpdated, &manager, [&] { ++blocks; }, Qt::DirectConnection);
    QSignalSpy heard(manager.findChild<zqServerInputDevice*>(), &zqServerInputDevice::heard);
    manager.setDeviceInfo({zqSoundDeviceInfo::AudioInput, "hum"});
    EXPECT_TRUE(heard.wait());

    blocks = 0;
    for (int i = 0; i < 300 && blocks < 12; i++)
        QThread::msleep(10); // no event loop runs here
    EXPECT_GE(blocks, 12);
    analysis.quit();
    analysis.wait();
}

TEST(SoundServer, RecordsOnceHoweverLateItAnswers)
{
    if (!HummingServer::isInstalled())
        GTEST_SKIP() << "no sound server here";
    HummingServer server;
    zqServerInputDevice input;
    ASSERT_TRUE(QTest::qWaitFor([&] {
        input.look(); // the server's socket is there before it answers
        return input.inputs().contains("hum");
    }));
    server.send(SIGSTOP);
    for (int i = 0; i < 3; i++) {
        input.start("hum");
        input.start("hum");
        input.stop();
    }
    input.start("hum");
    server.send(SIGCONT);
    const auto recordings = [] {
        QProcess list;
        list.start("pactl", {"list", "short", "source-outputs"});
        list.waitForFinished();
        return list.readAll().count('\n');
    };
    EXPECT_TRUE(QSignalSpy(&input, &zqServerInputDevice::heard).wait());
    EXPECT_TRUE(QTest::qWaitFor([&] { return recordings() == 1; })) << recordings();
}
