#pragma once

#include "zqApcMiniController.h"
#include "zqAppCore.h"
#include "zqAudioDecoder.h"
#include "zqAutoPlayCtrl.h"
#include "zqBaseAppManager.h"
#include "zqBaseQmlContextObject.h"
#include "zqDesktopSession.h"
#include "zqLaserController.h"
#include "zqMainWindowLogic.h"
#include "zqMidiHandler.h"
#include "zqNotificationManager.h"
#include "zqSoundInputManager.h"
#include "zqVisualizer.h"

#include <QElapsedTimer>
#include <QPointF>

class QKeyEvent;

/// What the window knows of the program: QML reads these properties without a prefix. Also the filter of the window's
/// keys and clicks. Services that the program is built without are null.
class zqQmlContextObject : public zqBaseQmlContextObject
{
    Q_OBJECT
    Q_PROPERTY(zqAppCore* appCore MEMBER m_appCore CONSTANT)
    Q_PROPERTY(zqApcMiniController* apcMiniController MEMBER m_apcMiniController CONSTANT)
    Q_PROPERTY(zqBaseAppManager* appManager MEMBER m_appManager CONSTANT)
    Q_PROPERTY(zqAudioDecoder* audioDecoder MEMBER m_audioDecoder CONSTANT)
    /// The music analysis follows a file that the program plays, and not the live input.
    Q_PROPERTY(bool isMusicFileHeard READ isMusicFileHeard NOTIFY isMusicFileHeardChanged)
    Q_PROPERTY(QObject* buttonHotkeyManager MEMBER m_buttonHotkeyManager CONSTANT)
    Q_PROPERTY(QObject* customFxEditor MEMBER m_customFxEditor CONSTANT)
    Q_PROPERTY(QObject* customFxManager MEMBER m_customFxManager CONSTANT)
    Q_PROPERTY(QObject* hotkeyManager MEMBER m_hotkeyManager CONSTANT)
    Q_PROPERTY(zqAutoPlayCtrl* autoPlayCtrl MEMBER m_autoPlayCtrl CONSTANT)
    Q_PROPERTY(zqDesktopSession* desktopSession MEMBER m_desktopSession CONSTANT)
    Q_PROPERTY(QObject* sliderHotkeyManager MEMBER m_sliderHotkeyManager CONSTANT)
    Q_PROPERTY(zqLaserController* laserController MEMBER m_laserController CONSTANT)
    Q_PROPERTY(zqMainWindowLogic* mainWindowLogic MEMBER m_mainWindowLogic CONSTANT)
    Q_PROPERTY(zqMidiHandler* midiHandler MEMBER m_midiHandler CONSTANT)
    Q_PROPERTY(QObject* setup MEMBER m_setup CONSTANT)
    Q_PROPERTY(zqNotificationManager* notificationManager MEMBER m_notificationManager CONSTANT)
    Q_PROPERTY(zqSoundInputManager* soundInputManager MEMBER m_soundInputManager CONSTANT)
    Q_PROPERTY(zqVisualizer* currentVisualizer READ currentVisualizer NOTIFY currentVisualizerChanged)
    /// True while a text field or a pop-up has the keys: no hotkey acts then.
    Q_PROPERTY(bool disableKeyInput READ get_disableKeyInput NOTIFY disableKeyInputChanged)
    /// The one that was opened last; null for none.
    Q_PROPERTY(QObject* openPopup READ openPopup NOTIFY openPopupChanged)
    /// The click under way is the second one of a double click, or the last one was.
    Q_PROPERTY(bool isSecondClick MEMBER m_isSecondClick NOTIFY isSecondClickChanged)
    /// Any button of the mouse is down.
    Q_PROPERTY(bool isMouseHeld MEMBER m_isMouseHeld NOTIFY isMouseHeldChanged)
public:
    static void registerMetaTypes();

    /// After every service and page exists: the constant properties are read once.
    zqQmlContextObject(zqAppCore* appCore, QObject* parent);

    bool isMusicFileHeard() const;
    zqVisualizer* currentVisualizer() const { return m_currentVisualizer; }
    bool get_disableKeyInput() const { return !m_keyInputHolders.isEmpty(); }

    QObject* openPopup() const;

    bool eventFilter(QObject* watched, QEvent* event) override;

public slots:
    /// Filters the events of this window from now on.
    void setWindow(QObject* window);
    /// Whether a window manager has put a frame around it.
    bool isFramed(QObject* window) const;
    /// Whether the press under way came at once with another one. No hand is so fast: a desktop that had stalled hands
    /// on what was clicked meanwhile, all of it where the mouse is by then. Or whether it comes so late that the hand
    /// pressed in the hurry of the last darkness.
    bool isPressHeldBack() const { return m_isPressHeldBack; }
    /// Where the mouse or a finger was last, in the window.
    QPointF pointerPlace() const { return m_pointerPlace; }

    /// For fields and pop-ups: no hotkey acts until the last holder lets go or is gone.
    void holdKeyInput(QObject* holder, bool hold);

    /// Asks for the address of a projector on the network.
    void addNetworkLaser();
    void resetSettings();
    void reportBug();
    /// Asks before changes are lost that can't be saved; false when the user wants to mend that first.
    bool giveUpUnsaved();

    /// The letters of a text that would stay dark, with gaps between them. The font is an index of the font manager.
    QString undrawnLetters(const QString& text, int font) const;

    void setDebugTrace(bool enabled);
    /// Opens one more window with the values of the music analysis.
    void showDebugWidget();

signals:
    void isMusicFileHeardChanged();
    void currentVisualizerChanged(zqVisualizer* currentVisualizer);
    void disableKeyInputChanged(bool disableKeyInput);
    void openPopupChanged();
    void isSecondClickChanged();
    void isMouseHeldChanged();
    /// A hotkey or pad pressed the button of that id.
    void requestButtonActivate(QString buttonId);
    void requestShowMainWindow();
    void networkLaserRequested(QString address);
    /// A mouse button or a finger, before anything in the window hears of it.
    void handPressed();
    void handReleased();
    /// The key was pressed, whoever takes it.
    void escapePressed(bool hasModifiers, bool isHeld);

private:
    bool handleButtonKey(QKeyEvent* event);
    void noteClick(const QPointF& place, ulong pressedAt);
    void updateCurrentVisualizer(zqVisualizer* visualizer);
    void showAgain();

    zqAppCore* m_appCore;
    zqApcMiniController* m_apcMiniController;
    zqBaseAppManager* m_appManager;
    zqAudioDecoder* m_audioDecoder;
    QObject* m_buttonHotkeyManager = nullptr;
    QObject* m_customFxEditor;
    QObject* m_customFxManager;
    zqDesktopSession* m_desktopSession;
    QObject* m_hotkeyManager;
    zqAutoPlayCtrl* m_autoPlayCtrl;
    QObject* m_sliderHotkeyManager = nullptr;
    zqLaserController* m_laserController;
    zqMainWindowLogic* m_mainWindowLogic;
    zqMidiHandler* m_midiHandler;
    QObject* m_setup;
    zqNotificationManager* m_notificationManager;
    zqSoundInputManager* m_soundInputManager;

    zqVisualizer* m_currentVisualizer = nullptr;
    QElapsedTimer m_sinceClick;
    QElapsedTimer m_sinceDark; ///< since the laser was switched off
    QPointF m_clickPlace;
    bool m_isPressHeldBack = false;
    bool m_isSecondClick = false;
    bool m_isMouseHeld = false;
    QPointF m_pointerPlace;
    QVector<QObject*> m_keyInputHolders; ///< the latest last
};
