import QtQuick 2.15
import QtQuick.Window 2.15

/// The window's place on the desktop, and its way back there: from the full screen, from having been closed, and from a
/// screen that is gone.
Item {
    id: keeper

    readonly property bool isFull: mainWindow.isFullscreen || mainWindow.isSimulatorFullscreen
    readonly property rect current: Qt.rect(mainWindow.x, mainWindow.y, mainWindow.width, mainWindow.height)
    /// Where the window stands when it doesn't fill the screen.
    property rect place
    /// The desktop has shown the window there since it was opened.
    property bool isPlaced: false

    function save() {
        if (isFull || mainWindow.visibility !== Window.Windowed)
            return
        place = current
        mainWindowLogic.width = mainWindow.width
        mainWindowLogic.height = mainWindow.height
    }

    function showAsChosen() {
        if (isFull)
            mainWindow.showFullScreen()
        else if (mainWindowLogic.isMaximized)
            mainWindow.showMaximized()
        else
            mainWindow.showNormal()
    }

    function takeSize() {
        showAsChosen()
        unmanaged.follow()
    }

    function showAgain() {
        if (isPlaced || place.width === 0) {
            showAsChosen()
        } else {
            // The desktop takes one that was closed for a new window, and would choose another place.
            mainWindow.setGeometry(place)
            mainWindow.showNormal()
        }
        mainWindow.raise()
        mainWindow.requestActivate()
    }

    function comeIntoSight() {
        const middle = Qt.point(current.x + current.width / 2, current.y + current.height / 2)
        const isSeen = Array.from(Qt.application.screens).some(
            at => middle.x >= at.virtualX && middle.x < at.virtualX + at.width
                && middle.y >= at.virtualY && middle.y < at.virtualY + at.height)
        if (isSeen)
            return
        const screen = mainWindow.screen
        mainWindow.x = screen.virtualX + Math.max(0, (screen.width - mainWindow.width) / 2)
        mainWindow.y = screen.virtualY + Math.max(0, (screen.height - mainWindow.height) / 2)
    }

    onIsFullChanged: if (isPlaced) takeSize()
    onCurrentChanged: settled.restart()
    Component.onCompleted: requestShowMainWindow.connect(showAgain)

    Connections {
        target: mainWindow

        // A desktop that first sees a window fill the screen gives it no right place to return to, or forgets to fill
        // it.
        function onFrameSwapped() {
            if (keeper.isPlaced)
                return
            keeper.isPlaced = true
            keeper.save()
            keeper.takeSize()
        }
        function onVisibilityChanged() {
            const at = mainWindow.visibility
            if (keeper.isPlaced && !keeper.isFull && (at === Window.Windowed || at === Window.Maximized))
                mainWindowLogic.isMaximized = at === Window.Maximized
        }
        function onVisibleChanged() {
            if (!mainWindow.visible)
                keeper.isPlaced = false
        }
    }

    // Some desktops leave only the edge of a window in sight when its screen is pulled, without the laser's button.
    // Monitors that wake up come one by one, and while all sleep there is a screen that is called after the display.
    Timer {
        id: screensSettled

        interval: 5000
        onTriggered: if (!keeper.isFull && !mainWindow.screen.name.startsWith(":")) keeper.comeIntoSight()
    }

    Connections {
        target: Qt.application

        function onScreensChanged() { screensSettled.restart() }
    }

    // A window that grows to the whole screen learns its size before it learns why.
    Timer {
        id: settled

        interval: 200
        onTriggered: keeper.save()
    }

    // Without a window manager nobody gives the window the whole screen, or its old place back. That place may have
    // been on a screen whose cable was pulled since.
    Timer {
        id: unmanaged

        property bool hasGrown: false

        function follow() {
            if (hasGrown)
                mainWindow.setGeometry(keeper.place)
            hasGrown = false
            restart()
        }

        interval: 1000
        onTriggered: {
            if (!keeper.isFull) {
                keeper.comeIntoSight()
                return
            }
            // Still in its frame: a busy desktop, which will come to it.
            if (mainWindow.width !== keeper.place.width || mainWindow.height !== keeper.place.height
                    || isFramed(mainWindow))
                return
            const screen = mainWindow.screen
            hasGrown = true
            mainWindow.setGeometry(Qt.rect(screen.virtualX, screen.virtualY, screen.width, screen.height))
        }
    }

    Shortcut {
        sequence: "F11"
        autoRepeat: false
        context: Qt.ApplicationShortcut // also while a message is open
        onActivated: {
            if (mainWindow.isSimulatorFullscreen)
                mainWindow.isSimulatorFullscreen = false
            else
                mainWindow.isFullscreen = !mainWindow.isFullscreen
        }
    }

    Shortcut {
        sequence: "Escape"
        autoRepeat: false
        enabled: mainWindow.isSimulatorFullscreen && !mainWindow.laser.isOn
        onActivated: mainWindow.isSimulatorFullscreen = false
    }
}
