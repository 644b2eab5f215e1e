#include "zqMainThreadPulse.h"

#include <QLocalServer>
#include <QTemporaryDir>
#include <QTest>
#include <gtest/gtest.h>

TEST(MainThreadPulse, RestsWhileAWaylandSessionHangs)
{
    const QTemporaryDir folder;
    QLocalServer session;
    ASSERT_TRUE(session.listen(folder.filePath("wayland")));
    const bool wasSet = qEnvironmentVariableIsSet("WAYLAND_DISPLAY");
    const QByteArray former = qgetenv("WAYLAND_DISPLAY");
    qputenv("WAYLAND_DISPLAY", session.fullServerName().toLocal8Bit());
    zqMainThreadPulse pulse;
    wasSet ? qputenv("WAYLAND_DISPLAY", former) : qunsetenv("WAYLAND_DISPLAY");
    pulse.start();
    const auto isFelt = [&] {
        return pulse.isFelt(zqMainThreadPulse::Clock::now());
    };
    ASSERT_TRUE(QTest::qWaitFor([&] { return !isFelt(); }));

    ASSERT_TRUE(QTest::qWaitFor([&] { return session.hasPendingConnections(); }));
    QLocalSocket* window = session.nextPendingConnection();
    const auto answer = [=] {
        if (!window->readAll().isEmpty())
            window->write(QByteArray(24, '\0'));
    };
    QObject::connect(window, &QLocalSocket::readyRead, answer);
    answer();
    EXPECT_TRUE(QTest::qWaitFor(isFelt));

    QObject::disconnect(window, &QLocalSocket::readyRead, nullptr, nullptr);
    ASSERT_TRUE(QTest::qWaitFor([&] { return !isFelt(); }));
    delete window;
    EXPECT_TRUE(QTest::qWaitFor(isFelt)) << "a session that has ended holds nothing up";
}
