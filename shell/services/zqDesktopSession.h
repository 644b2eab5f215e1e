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
    /// The screen is locked or blank, or another user has it. While it is kept awake, only a hand can have wanted that.
    Q_PROPERTY(bool isLocked READ isLocked NOTIFY lockedChanged)
public:
    explicit zqDesktopSession(QObject* parent, const QDBusConnection& bus = QDBusConnection::sessionBus(),
        const QDBusConnection& system = QDBusConnection::systemBus());

    bool isLocked() const { return m_isSaverOn || m_isAway; }
    void setKeptAwake(bool isKeptAwake);
    /// Where only the desktop can bring a window to the front, it tells the user that there is one.
    void tellOfHiddenWindow();

signals:
    void keptAwakeChanged();
    void lockedChanged();

private slots:
    void setSaverOn(bool isOn);
    void askWhoHasScreen();

private:
    void askForWake();
    void takeCookie(uint cookie);
    void giveBack(uint cookie);

    QDBusConnection m_bus;
    QDBusConnection m_system;
    bool m_isKeptAwake = false;
    bool m_isSaverOn = false;
    bool m_hadScreen = false; ///< a session that began on another console than its screen never has it
    bool m_isAway = false; ///< another user's session has the screen, or a text console
    std::optional<uint> m_cookie; ///< the screen saver's receipt
};
