#include "zqDesktopSession.h"

#include <QDBusMessage>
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

/// Of systemd: who has the screen.
class Logins : public QObject
{
    Q_OBJECT
    Q_CLASSINFO("D-Bus Interface", "org.freedesktop.login1.Session")
    Q_PROPERTY(bool Active MEMBER m_isActive)
public:
    explicit Logins(const QString& address)
        : m_bus(QDBusConnection::connectToBus(address, "logins"))
    {
        m_bus.registerObject("/org/freedesktop/login1/session/auto", this, QDBusConnection::ExportAllProperties);
        m_bus.registerService("org.freedesktop.login1");
    }
    ~Logins() override { QDBusConnection::disconnectFromBus("logins"); }

    /// Told of each session under its own number alone.
    void setActive(bool isActive)
    {
        m_isActive = isActive;
        QDBusMessage news = QDBusMessage::createSignal(
            "/org/freedesktop/login1/session/_32", "org.freedesktop.DBus.Properties", "PropertiesChanged");
        m_bus.send(news << "org.freedesktop.login1.Session" << QVariantMap{{"Active", isActive}} << QStringList());
    }

private:
    QDBusConnection m_bus;
    bool m_isActive = true;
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

TEST_F(DesktopSession, KnowsWhetherTheScreenIsLockedOrAnotherUsers)
{
    ScreenSaver saver(address);
    Logins logins(address);
    const QDBusConnection program = QDBusConnection::connectToBus(address, "program");
    const zqDesktopSession session(nullptr, program, program);
    const auto isLocked = [&](bool expected) {
        return QTest::qWaitFor([&] { return session.property("isLocked").toBool() == expected; });
    };
    for (const bool isActive : {true, false, true}) {
        emit saver.ActiveChanged(isActive);
        EXPECT_TRUE(isLocked(isActive));
    }
    saver.end();
    EXPECT_TRUE(isLocked(false)) << "or the laser could never be switched on again";

    logins.setActive(false);
    EXPECT_TRUE(isLocked(true));
    emit saver.ActiveChanged(true);
    logins.setActive(true);
    QTest::qWait(100);
    EXPECT_TRUE(isLocked(true)) << "the password is still to come";
    emit saver.ActiveChanged(false);
    EXPECT_TRUE(isLocked(false));
}

#include "desktopSession.moc"
