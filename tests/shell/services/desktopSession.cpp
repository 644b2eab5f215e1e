#include "zqDesktopSession.h"

#include <QProcess>
#include <QSet>
#include <QStandardPaths>
#include <QTest>
#include <gtest/gtest.h>

/// The one of a desktop: awake while somebody has a cookie.
class ScreenSaver : public QObject
{
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.freedesktop.ScreenSaver")
public:
    explicit ScreenSaver(const QString& address)
        : m_bus(QDBusConnection::connectToBus(address, "saver"))
    {
        m_bus.registerObject("/org/freedesktop/ScreenSaver", this, QDBusConnection::ExportAllContents);
        start();
    }
    ~ScreenSaver() override { QDBusConnection::disconnectFromBus("saver"); }

    void start() { m_bus.registerService("org.freedesktop.ScreenSaver"); }
    void end()
    {
        m_bus.unregisterService("org.freedesktop.ScreenSaver");
        cookies.clear();
    }

    QSet<uint> cookies;
    uint asked = 0;

public slots:
    uint Inhibit(const QString&, const QString&)
    {
        cookies.insert(++asked);
        return asked;
    }
    void UnInhibit(uint cookie) { cookies.remove(cookie); }

signals:
    void ActiveChanged(bool isActive);

private:
    QDBusConnection m_bus;
};

struct DesktopSession : testing::Test
{
    void SetUp() override
    {
        if (QStandardPaths::findExecutable("dbus-daemon").isEmpty())
            GTEST_SKIP() << "no message bus here";
        bus.start(
            "dbus-daemon", {"--session", "--nofork", "--nopidfile", "--print-address", "--address=unix:tmpdir=/tmp"});
        ASSERT_TRUE(bus.waitForReadyRead());
        address = QString::fromUtf8(bus.readLine()).trimmed();
    }
    void TearDown() override
    {
        QDBusConnection::disconnectFromBus("program");
        bus.terminate();
        bus.waitForFinished();
    }

    QProcess bus;
    QString address;
};

TEST_F(DesktopSession, KeepsTheScreenAwakeAsLongAsItIsWanted)
{
    ScreenSaver saver(address);
    zqDesktopSession session(nullptr, QDBusConnection::connectToBus(address, "program"));
    const auto isHeld = [&](int cookies, uint asked) {
        return QTest::qWaitFor([&] { return saver.cookies.size() == cookies && saver.asked == asked; });
    };

    session.setKeptAwake(true);
    EXPECT_TRUE(isHeld(1, 1));
    session.setKeptAwake(false);
    EXPECT_TRUE(isHeld(0, 1));

    for (const bool isOn : {true, false, true, false, true}) // faster than the answers
        session.setKeptAwake(isOn);
    EXPECT_TRUE(isHeld(1, 4));
    saver.end();
    saver.start();
    EXPECT_TRUE(isHeld(1, 5)) << "it knows nothing of those before";
    session.setKeptAwake(false);
    EXPECT_TRUE(isHeld(0, 5));
}

TEST_F(DesktopSession, KnowsWhetherTheScreenIsLocked)
{
    ScreenSaver saver(address);
    const zqDesktopSession session(nullptr, QDBusConnection::connectToBus(address, "program"));
    const auto isLocked = [&](bool expected) {
        return QTest::qWaitFor([&] { return session.property("isLocked").toBool() == expected; });
    };
    for (const bool isActive : {true, false, true}) {
        emit saver.ActiveChanged(isActive);
        EXPECT_TRUE(isLocked(isActive));
    }
    saver.end();
    EXPECT_TRUE(isLocked(false)) << "or the laser could never be switched on again";
}

#include "desktopSession.moc"
