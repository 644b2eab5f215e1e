#include "zqMainThreadPulse.h"

#include <QDir>
#include <QLocalServer>
#include <QSemaphore>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>
#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <optional>

namespace {

/// For what is made meanwhile.
class Environment
{
public:
    explicit Environment(const std::map<const char*, QByteArray>& values)
    {
        for (const auto& [name, value] : values) {
            m_former.emplace(name, qEnvironmentVariableIsSet(name) ? std::optional(qgetenv(name)) : std::nullopt);
            set(name, value.isNull() ? std::nullopt : std::optional(value));
        }
    }
    ~Environment()
    {
        for (const auto& [name, value] : m_former)
            set(name, value);
    }
    Q_DISABLE_COPY_MOVE(Environment)

private:
    static void set(const char* name, const std::optional<QByteArray>& value)
    {
        value ? qputenv(name, *value) : qunsetenv(name);
    }

    std::map<const char*, std::optional<QByteArray>> m_former;
};

const QByteArray Answer(24, '\0');

} // namespace

TEST(MainThreadPulse, IsFeltWhileTheMainThreadIsBusyInAWaylandSession)
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("wayland");
    QSemaphore isListening;
    const std::unique_ptr<QThread> session(QThread::create([&] {
        QLocalServer server;
        server.listen(path);
        isListening.release();
        server.waitForNewConnection(-1);
        QLocalSocket* window = server.nextPendingConnection();
        while (window->waitForReadyRead(-1)) {
            window->readAll();
            window->write(Answer);
            window->waitForBytesWritten();
        }
    }));
    session->start();
    isListening.acquire();
    {
        const Environment environment({{"WAYLAND_DISPLAY", path.toLocal8Bit()}});
        zqMainThreadPulse pulse;
        pulse.start();
        for (int turn = 0; turn < 4; turn++) {
            QThread::msleep(700);
            EXPECT_TRUE(pulse.isFelt(zqMainThreadPulse::Clock::now())) << turn;
            QCoreApplication::processEvents();
        }
    }
    session->wait();
}

TEST(MainThreadPulse, AsksNobodyWhoWaitsInTheWorkingDirectory)
{
    const QTemporaryDir folder;
    const QString former = QDir::currentPath();
    QDir::setCurrent(folder.path());
    QLocalServer session;
    ASSERT_TRUE(session.listen(folder.filePath("wayland-0")));
    const Environment environment({{"XDG_RUNTIME_DIR", {}}, {"WAYLAND_DISPLAY", {}}});
    const zqMainThreadPulse pulse;
    EXPECT_FALSE(QTest::qWaitFor([&] { return session.hasPendingConnections(); }, 300));
    QDir::setCurrent(former);
}

TEST(MainThreadPulse, RestsWhileAWaylandSessionHangs)
{
    const QTemporaryDir folder;
    QLocalServer session;
    ASSERT_TRUE(session.listen(folder.filePath("wayland")));
    const Environment environment({{"WAYLAND_DISPLAY", session.fullServerName().toLocal8Bit()}});
    zqMainThreadPulse pulse;
    pulse.start();
    const auto isFelt = [&] {
        return pulse.isFelt(zqMainThreadPulse::Clock::now());
    };
    ASSERT_TRUE(QTest::qWaitFor([&] { return !isFelt(); }));

    ASSERT_TRUE(QTest::qWaitFor([&] { return session.hasPendingConnections(); }));
    QLocalSocket* window = session.nextPendingConnection();
    const auto answer = [=] {
        if (!window->readAll().isEmpty())
            window->write(Answer);
    };
    QObject::connect(window, &QLocalSocket::readyRead, answer);
    answer();
    EXPECT_TRUE(QTest::qWaitFor(isFelt));

    QObject::disconnect(window, &QLocalSocket::readyRead, nullptr, nullptr);
    ASSERT_TRUE(QTest::qWaitFor([&] { return !isFelt(); }));
    delete window;
    EXPECT_TRUE(QTest::qWaitFor(isFelt)) << "a session that has ended holds nothing up";
}
