#pragma once

#include <QDBusConnection>
#include <QObject>

#include <optional>

/// What the program asks of the user's desktop, by its message bus. Where nobody answers, nothing changes.
class zqDesktopSession : public QObject
{
    Q_OBJECT
    /// The screen neither sleeps nor locks: who must see the show, or end it, has no time for a password.
    Q_PROPERTY(bool isKeptAwake MEMBER m_isKeptAwake WRITE setKeptAwake NOTIFY keptAwakeChanged)
    /// The screen is locked or blank. While it is kept awake, only a hand can have wanted that.
    Q_PROPERTY(bool isLocked MEMBER m_isLocked NOTIFY lockedChanged)
public:
    explicit zqDesktopSession(QObject* parent, const QDBusConnection& bus = QDBusConnection::sessionBus());

    void setKeptAwake(bool isKeptAwake);
    /// Where only the desktop can bring a window to the front, it tells the user that there is one.
    void tellOfHiddenWindow();

signals:
    void keptAwakeChanged();
    void lockedChanged();

private slots:
    void setLocked(bool isLocked);

private:
    void askForWake();
    void takeCookie(uint cookie);
    void giveBack(uint cookie);

    QDBusConnection m_bus;
    bool m_isKeptAwake = false;
    bool m_isLocked = false;
    std::optional<uint> m_cookie; ///< the screen saver's receipt
};
