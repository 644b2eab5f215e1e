#include "zqServerInputDevice.h"
#include "zqSoundAnalyzer.h"
#include "zqSoundDeviceManager.h"

#include <QProcess>
#include <QSignalSpy>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>
#include <gtest/gtest.h>

#include <algorithm>
#include <csignal>

namespace {
/// Has an input that hums, in long deliveries.
class Server
{
public:
    Server()
    {
        qputenv("PULSE_SERVER", "unix:" + m_socket.toUtf8());
        qputenv("PULSE_RUNTIME_PATH", m_folder.path().toUtf8());
        qputenv("PULSE_STATE_PATH", m_folder.path().toUtf8());
        start();
    }
    ~Server()
    {
        kill();
        for (const char* variable : {"PULSE_SERVER", "PULSE_RUNTIME_PATH", "PULSE_STATE_PATH"})
            qunsetenv(variable);
    }

    bool start()
    {
        m_process.start("pulseaudio",
            {"-n", "--daemonize=no", "--exit-idle-time=-1", "--disable-shm", "--log-target=null", "-L",
                "module-native-protocol-unix auth-anonymous=1 socket=" + m_socket, "-L",
                "module-sine-source source_name=hum"});
        return QTest::qWaitFor([this] { return QFile::exists(m_socket); });
    }
    void kill()
    {
        m_process.kill();
        m_process.waitForFinished();
        QFile::remove(m_socket);
    }
    void send(int signal) { ::kill(pid_t(m_process.processId()), signal); }

private:
    QTemporaryDir m_folder;
    QString m_socket = m_folder.filePath("native");
    QProcess m_process;
};
} // namespace

TEST(SoundServer, IsHeardWheneverItIsThere)
{
    if (QStandardPaths::findExecutable("pulseaudio").isEmpty())
        GTEST_SKIP() << "no sound server here";
    const zqSoundDeviceInfo hum(zqSoundDeviceInfo::AudioInput, "hum");
    Server server;
    server.send(SIGSTOP);
    zqSoundDeviceManager manager;
    EXPECT_TRUE(manager.getAvailableDevices(zqSoundDeviceInfo::AudioInput).isEmpty());
    QSignalSpy found(&manager, &zqSoundDeviceManager::inputsFound);
    server.send(SIGCONT);
    ASSERT_TRUE(found.wait());
    EXPECT_EQ(manager.getAvailableDevices(zqSoundDeviceInfo::AudioInput), QList{hum});

    qlonglong longest = 0;
    QObject::connect(manager.findChild<zqServerInputDevice*>(), &zqSoundInterface::soundUpdated, &manager,
        [&](const char*, qlonglong bytes) { longest = std::max(longest, bytes); });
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
