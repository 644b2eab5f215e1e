import QtQuick 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15

/// The laser's switch, for every hand: all of them make it dark, and light comes only by one that means it.
Item {
    id: laser

    readonly property alias haste: haste
    readonly property bool isOn: laserController.isActive
    readonly property bool hasProjector: laserController.connectedDevices > 0
    /// No beam without a control in sight: pads work on while the window is closed. Output that is on goes on when a
    /// pulled cable is plugged in again, so it can be switched off meanwhile.
    readonly property bool canToggle: isOn || (hasProjector && isWindowShown && !desktopSession.isLocked)

    readonly property bool isWindowShown: mainWindow.visible && mainWindow.visibility !== Window.Minimized
    /// A click may only bring the window forward.
    readonly property bool isWindowComing: haste.running && haste.isForMouse
    property bool hasWindowBeenActive: false
    /// The press under way, or the last one, brings no light when it ends.
    property bool isForDarkness: false

    /// The hand is "mouse" or "key" (a pad, too).
    function toggle(hand) {
        // A pad that is touched to become a hotkey must not bring light.
        const isHotkeyAwaited = hotkeyManager.isSetMode || sliderHotkeyManager.isSetMode
        if (isOn || (!haste.catches(hand) && canToggle && !isHotkeyAwaited))
            laserController.togglePlay()
    }

    onIsOnChanged: if (!isOn) haste.beginForAll()
    // Who hammers on "No Laser" must not light the projector in the face of somebody who has just plugged it in. Keys
    // mean it.
    onHasProjectorChanged: if (!isOn) haste.beginForMouse()

    Component.onCompleted: {
        escapePressed.connect((hasModifiers, isHeld) => {
            if (isHeld && !hasModifiers)
                haste.beginForAll() // who holds it down wants darkness for as long
            else
                haste.catches("key")
            if (!hasModifiers)
                isForDarkness = true // the other hand may rest on the mouse
        })
        // At the button's place, whatever lies over it: who presses while there is light, or in the hurry after it, wants
        // darkness, and may hold the button for long.
        handPressed.connect(() => {
            const place = mainWindow.laserButton.mapFromItem(null, pointerPlace().x, pointerPlace().y)
            const isHere = mainWindow.laserButton.contains(place)
            if (isHere && !isOn && isPressHeldBack())
                haste.beginForAll() // it was meant for something else
            isForDarkness = isHere && (isOn || haste.catches("mouse"))
        })
        handReleased.connect(() => {
            if (isForDarkness)
                haste.beginForAll()
        })
    }

    ZqHaste { id: haste }

    // A pad that has just become a hotkey may have been one more try, and may bounce.
    Connections {
        target: buttonHotkeyManager

        function onIsSetModeChanged() { haste.beginForAll() }
    }

    Connections {
        target: mainWindow

        // The click that brings the window forward may hit the button. Without a window manager none does: there the
        // first click only gives the window the keys.
        function onActiveChanged() {
            if (!mainWindow.active)
                return
            if (laser.hasWindowBeenActive || isFramed(mainWindow))
                haste.beginForMouse()
            laser.hasWindowBeenActive = true
        }
    }

    // Behind a password nobody ends the beam.
    Connections {
        target: desktopSession

        function onLockedChanged() {
            if (desktopSession.isLocked)
                laserController.switchOff()
        }
    }

    // Darkness must always be one key away, also from a text field or a pop-up.
    Shortcut {
        sequence: "Escape"
        enabled: laser.isOn
        context: Qt.ApplicationShortcut
        onActivated: {
            laser.toggle("key")
            // In the dark the key closes pop-ups again, the busy ones aside.
            if (openPopup && openPopup.closePolicy & T.Popup.CloseOnEscape)
                openPopup.close()
        }
    }

    // Also while a finger still rests on another key, as right after Shift + Escape.
    Shortcut {
        sequences: ["Shift+Escape", "Ctrl+Escape", "Alt+Escape", "Meta+Escape"]
        autoRepeat: false // of the very press that brought the light
        enabled: laser.isOn
        context: Qt.ApplicationShortcut
        onActivated: laser.toggle("key")
    }

    Shortcut {
        sequence: "Shift+Escape"
        autoRepeat: false // a hand that holds Escape down may touch Shift
        enabled: laser.hasProjector && !laser.isOn && !openPopup
        onActivated: laser.toggle("key")
    }
}
