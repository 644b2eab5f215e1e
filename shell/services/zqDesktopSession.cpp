#include "zqDesktopSession.h"

#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>
#include <QDBusServiceWatcher>
#include <QGuiApplication>
#include <QVariantMap>

static const QString ScreenSaver = QStringLiteral("org.freedesktop.ScreenSaver");
static const QString Logins = QStringLiteral("org.freedesktop.login1");
static const QString LoginSession = QStringLiteral("org.freedesktop.login1.Session");
static const QString BusProperties = QStringLiteral("org.freedesktop.DBus.Properties");
static const QString Notifications = QStringLiteral("org.freedesktop.Notifications");

static QDBusMessage saverRequest(const QString& method)
{
    QDBusMessage message
        = QDBusMessage::createMethodCall(ScreenSaver, "/org/freedesktop/ScreenSaver", ScreenSaver, method);
    message.setAutoStartService(false); // one that doesn't run locks nothing
    return message;
}

zqDesktopSession::zqDesktopSession(QObject* parent, const QDBusConnection& bus, const QDBusConnection& system)
    : QObject(parent)
    , m_bus(bus)
    , m_system(system)
{
    // One that starts anew has forgotten all.
    const auto* watcher = new QDBusServiceWatcher(ScreenSaver, m_bus, QDBusServiceWatcher::WatchForOwnerChange, this);
    connect(watcher, &QDBusServiceWatcher::serviceOwnerChanged, this,
        [this](const QString&, const QString&, const QString& owner) {
            m_cookie.reset();
            setSaverOn(false);
            if (m_isKeptAwake && !owner.isEmpty())
                askForWake();
        });
    // GNOME tells it under a name of its own.
    for (const QString& saver : {ScreenSaver, QStringLiteral("org.gnome.ScreenSaver")})
        m_bus.connect({}, {}, saver, "ActiveChanged", this, SLOT(setSaverOn(bool)));
    // Not every desktop locks the screen when it is left to another user.
    m_system.connect(Logins, {}, BusProperties, "PropertiesChanged", {LoginSession}, {}, this, SLOT(askWhoHasScreen()));
    askWhoHasScreen();
}

void zqDesktopSession::setSaverOn(bool isOn)
{
    m_isSaverOn = isOn;
    emit lockedChanged();
}

void zqDesktopSession::askWhoHasScreen()
{
    QDBusMessage message
        = QDBusMessage::createMethodCall(Logins, "/org/freedesktop/login1/session/auto", BusProperties, "Get");
    message << LoginSession << "Active";
    auto* answer = new QDBusPendingCallWatcher(m_system.asyncCall(message), this);
    connect(answer, &QDBusPendingCallWatcher::finished, this, [this, answer] {
        answer->deleteLater();
        const QDBusPendingReply<QDBusVariant> reply = *answer;
        if (!reply.isValid())
            return;
        const bool hasScreen = reply.value().variant().toBool();
        m_hadScreen |= hasScreen;
        m_isAway = m_hadScreen && !hasScreen;
        emit lockedChanged();
    });
}

void zqDesktopSession::setKeptAwake(bool isKeptAwake)
{
    if (m_isKeptAwake == isKeptAwake)
        return;
    m_isKeptAwake = isKeptAwake;
    if (isKeptAwake)
        askForWake();
    else if (m_cookie)
        giveBack(*std::exchange(m_cookie, {}));
    emit keptAwakeChanged();
}

void zqDesktopSession::askForWake()
{
    QDBusMessage message = saverRequest("Inhibit");
    message << QCoreApplication::applicationName() << tr("A laser show is on");
    auto* answer = new QDBusPendingCallWatcher(m_bus.asyncCall(message), this);
    connect(answer, &QDBusPendingCallWatcher::finished, this, [this, answer] {
        answer->deleteLater();
        const QDBusPendingReply<uint> cookie = *answer;
        if (cookie.isValid())
            takeCookie(cookie);
    });
}

/// The laser may have gone off meanwhile, and even on again.
void zqDesktopSession::takeCookie(uint cookie)
{
    if (m_isKeptAwake && !m_cookie)
        m_cookie = cookie;
    else
        giveBack(cookie);
}

void zqDesktopSession::giveBack(uint cookie)
{
    m_bus.send(saverRequest("UnInhibit") << cookie);
}

void zqDesktopSession::tellOfHiddenWindow()
{
    const QString name = QCoreApplication::applicationName();
    const QString icon = QGuiApplication::desktopFileName();
    const QVariantMap hints{{"desktop-entry", icon}}; // a click may bring the window
    QDBusMessage message
        = QDBusMessage::createMethodCall(Notifications, "/org/freedesktop/Notifications", Notifications, "Notify");
    message << name << 0u << icon << tr("%1 is running").arg(name) << tr("Its window lies behind others.")
            << QStringList() << hints << -1;
    m_bus.send(message);
}
