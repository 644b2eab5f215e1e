import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15
import ZqBaseModule 1.0
import ZqSettingsModule 1.0

/// The program's window. Everything in it reaches the window's properties as `mainWindow`.
ApplicationWindow {
    id: mainWindow

    /// A hotkey or a pad presses the button of that `uniqueId`.
    signal buttonActivated(string buttonId)

    // Requests to pop-ups.
    signal visualizerSetupRequested(var visGroup, string visualizerId)
    signal playlistRequested(var visGroup, string visualizerId)
    /// The type is one of `hotkeyTypes`.
    signal hotkeyRequested(string id, string type, string title)
    signal sliderLinkRequested(var slider)
    signal sliderValueRequested(var slider)
    signal bpmRequested()

    /// What a hotkey can act on; see `zqShortcutItem`.
    readonly property var hotkeyTypes: ({
        visualizer: "0", slider: "1", effect: "2", button: "3", playlist: "4", page: "5", sliderValue: "6"
    })

    readonly property alias haste: haste
    readonly property alias controlPanel: controlPanel
    readonly property alias appsStackLayout: center.appsStackLayout

    /// The effect list fills the page area.
    property bool isEffectPage: false
    /// The effect list may stand beside the page.
    property bool isEffectSplitPage: true
    readonly property alias isEffectBeside: center.isEffectBeside
    /// Raised by pages that show a list to play from.
    property int visPlaylistVisibleCount: 0
    /// Raised by pages whose tiles can be put into a playlist.
    property int playlistSourceCount: 0
    /// Raised by what the arrow keys step through.
    property int stepPanelCount: 0
    /// Raised while a match or a countdown is on show: a click on the preview, where everybody looks, must not end it.
    property int matchCount: 0
    /// While a press is delivered that takes the keys from a text field: it isn't meant for the show.
    property bool isTypingEnding: false
    /// An effect or a playlist is being created.
    property bool isNewEffect: false
    property bool isNewPlaylist: false

    property bool isSimulatorBlocked: false
    property bool isFullscreen: false
    property bool isSimulatorFullscreen: false
    readonly property bool isAnyFullscreen: isFullscreen || isSimulatorFullscreen

    property bool hasBeenActive: false
    property bool isShiftPressed: false
    property bool isActiveSliderDrag: false
    property bool isDragFromLeftPanel: false

    /// The page area is a grid of so many columns, of which the page has the left ones.
    readonly property int gridTotalColumns: 10
    readonly property int gridLeftColumns: center.isPageNarrow ? 6 : gridTotalColumns

    /// What the page does would end with any other picture on the laser.
    readonly property bool isPageBusy: !!appManager.currentApp && appManager.currentApp.leaveWarning !== ""

    readonly property bool isLaserOn: laserController.isActive
    readonly property bool hasLaser: laserController.connectedDevices > 0
    /// No beam without a control in sight: pads work on while the window is closed. Output that is on goes on when a
    /// pulled cable is plugged in again, so it can be switched off meanwhile.
    readonly property bool canToggleLaser: isLaserOn || (hasLaser && visible && !desktopSession.isLocked)

    /// As the list of pages was made; the setting may have changed since.
    property bool hasBurnPages: false

    /// Where the window stands when it doesn't fill the screen.
    property rect place
    /// The desktop has shown the window there since it was opened.
    property bool isPlaced: false

    property bool isReady: false
    property bool isQuitting: false

    width: mainWindowLogic.width
    height: mainWindowLogic.height
    minimumWidth: mainWindowLogic.minimumWidth
    minimumHeight: mainWindowLogic.minimumHeight
    title: Qt.application.name + " v" + Qt.application.version + " BETA - " + center.pageTitle
    flags: Qt.Window | (setup.isStayOnTop ? Qt.WindowStaysOnTopHint : 0)
    visible: true

    onXChanged: placeTimer.restart()
    onYChanged: placeTimer.restart()
    onWidthChanged: placeTimer.restart()
    onHeightChanged: placeTimer.restart()
    onVisibilityChanged: if (isPlaced && !isAnyFullscreen
            && (visibility === Window.Windowed || visibility === Window.Maximized))
        mainWindowLogic.isMaximized = visibility === Window.Maximized
    // A desktop that first sees a window fill the screen gives it no right place to return to, or forgets to fill it.
    onFrameSwapped: {
        if (isPlaced)
            return
        isPlaced = true
        savePlace()
        takeSize()
    }
    onIsAnyFullscreenChanged: if (isPlaced) takeSize()
    onIsSimulatorFullscreenChanged: keepKeys()
    onActiveChanged: {
        // The click that brings the window forward may hit the laser's button. Without a window manager none does: there the
        // first click only gives the window the keys.
        if (active && (hasBeenActive || isFramed(mainWindow)))
            haste.begin("")
        if (active)
            hasBeenActive = true
        else
            isShiftPressed = false
    }
    onIsLaserOnChanged: if (!isLaserOn) haste.begin("")
    onActiveFocusItemChanged: if (isChosenByKey(activeFocusItem)) showWhole(activeFocusItem)
    onClosing: {
        laserController.switchOff()
        // Who was asked for a new start closes the window, and opens the program again.
        if (setup.burnPages !== hasBurnPages) {
            close.accepted = false
            Qt.callLater(quit)
        }
    }
    // No sound either: the page on show waits for the window, and with it a match, a track or a show. A burn pauses with
    // the laser, and would lose its place with the page.
    onVisibleChanged: {
        const page = appManager.currentApp
        if (page && page !== appManager.burnApp)
            page.isActive = visible
        if (!visible) {
            isPlaced = false
            autoPlayCtrl.global.stopSteps()
        }
    }

    // A window that grows to the whole screen learns its size before it learns why.
    Timer {
        id: placeTimer

        interval: 200
        onTriggered: mainWindow.savePlace()
    }

    function savePlace() {
        if (isAnyFullscreen || visibility !== Window.Windowed)
            return
        place = Qt.rect(x, y, width, height)
        mainWindowLogic.width = width
        mainWindowLogic.height = height
    }

    function isChosenByKey(item) { return !!item && item.visualFocus === true }

    /// To the page, from the control that was chosen with Tab.
    function giveKeysBack() {
        if (isChosenByKey(activeFocusItem))
            keepKeys()
    }

    /// No control has them any more, nor does Tab find a way to one unseen. A pop-up that is open keeps its own.
    function keepKeys() { layers.focus = true }

    /// Tab leads through all of a page, also to what must be scrolled into sight.
    function showWhole(item) {
        let view = item.parent
        while (view && view.flickableDirection === undefined)
            view = view.parent
        if (!view)
            return
        const top = item.mapToItem(view.contentItem, 0, 0).y
        view.contentY = Math.max(Math.min(view.contentY, top), top + item.height - view.height)
    }

    function showAsChosen() {
        if (isAnyFullscreen)
            showFullScreen()
        else if (mainWindowLogic.isMaximized)
            showMaximized()
        else
            showNormal()
    }

    function takeSize() {
        showAsChosen()
        ownFullscreen.follow()
    }

    function comeIntoSight() {
        const middle = Qt.point(x + width / 2, y + height / 2)
        const isSeen = Array.from(Qt.application.screens).some(
            at => middle.x >= at.virtualX && middle.x < at.virtualX + at.width
                && middle.y >= at.virtualY && middle.y < at.virtualY + at.height)
        if (isSeen)
            return
        x = screen.virtualX + Math.max(0, (screen.width - width) / 2)
        y = screen.virtualY + Math.max(0, (screen.height - height) / 2)
    }

    function showAgain() {
        if (isPlaced || place.width === 0) {
            showAsChosen()
        } else {
            // The desktop takes one that was closed for a new window, and would choose another place.
            setGeometry(place)
            showNormal()
        }
        raise()
        requestActivate()
    }

    function toggleFullscreen() {
        if (isSimulatorFullscreen)
            isSimulatorFullscreen = false
        else
            isFullscreen = !isFullscreen
    }

    /// The hand is "mouse", "hotkey" (a pad, too), "Escape" or "Shift+Escape".
    function toggleLaser(hand) {
        // A pad that is touched to become a hotkey must not bring light.
        const isHotkeyAwaited = hotkeyManager.isSetMode || sliderHotkeyManager.isSetMode
        if (isLaserOn) {
            laserController.togglePlay()
            haste.begin(hand)
        } else if (!haste.catches(hand) && canToggleLaser && !isHotkeyAwaited)
            laserController.togglePlay()
    }

    ZqHaste { id: haste }

    /// In the dark, also while the user is asked about unsaved work.
    function quit() {
        laserController.switchOff()
        if (isQuitting)
            return
        isQuitting = true
        // A burn first: it goes on when the user stays, and nothing else was given up by then.
        if (appManager.mayLeavePage(qsTr("End Ravelin?")) && center.giveUpWork() && giveUpUnsaved())
            Qt.quit()
        isQuitting = false
    }

    function openSelectAllPopup(manager) { selectAllPopup.openFor(manager) }
    /// For `zqDialogs`.
    function openDialog(content) {
        const popup = dialog.createObject(layers, content)
        popup.open()
        return popup
    }
    function openDurationPopup() { durationPopup.open() }
    function addToNewPlaylist(visGroup, row) { center.addToNewPlaylist(visGroup, row) }

    /// For a double click that changed what lies there: a third one follows in a hurry, and might start a burn.
    function ignoreClicksAt(point) { thirdClick.cover(point) }

    // Sliders are dragged with Shift between the pages and the control panel.
    function startSliderDrag(slider) { sliderDrag.start(slider) }
    function moveSliderDrag(point) { sliderDrag.move(point) }
    function endSliderDrag(point) { sliderDrag.drop(point) }
    function cancelSliderDrag() { sliderDrag.cancel() }

    Component.onCompleted: {
        requestButtonActivate.connect(buttonActivated)
        requestShowMainWindow.connect(showAgain)
        setWindow(mainWindow)
        hasBurnPages = setup.burnPages
        isReady = true
    }

    // Without a window manager nobody gives the window the whole screen, or its old place back. That place may have
    // been on a screen whose cable was pulled since.
    Timer {
        id: ownFullscreen

        property bool hasGrown: false

        function follow() {
            if (hasGrown)
                mainWindow.setGeometry(mainWindow.place)
            hasGrown = false
            restart()
        }

        interval: 1000
        onTriggered: {
            const screen = mainWindow.screen
            if (!mainWindow.isAnyFullscreen) {
                mainWindow.comeIntoSight()
                return
            }
            // Still in its frame: a busy desktop, which will come to it.
            if (mainWindow.width !== mainWindow.place.width || mainWindow.height !== mainWindow.place.height
                    || isFramed(mainWindow))
                return
            hasGrown = true
            mainWindow.setGeometry(Qt.rect(screen.virtualX, screen.virtualY, screen.width, screen.height))
        }
    }

    Binding {
        target: setup.projection
        property: "isGridVisible"
        value: mainWindow.isSimulatorFullscreen
    }

    // Behind a password nobody ends the beam.
    Connections {
        target: desktopSession

        function onLockedChanged() {
            if (desktopSession.isLocked)
                laserController.switchOff()
        }
    }

    // Darkness must not wait for a password, nor a band's own screen go dark.
    Binding {
        target: desktopSession
        property: "isKeptAwake"
        value: mainWindow.isLaserOn || (mainWindow.isSimulatorFullscreen && mainWindow.visible)
    }

    Shortcut {
        sequences: [StandardKey.Quit, "Ctrl+Q"]
        context: Qt.ApplicationShortcut
        autoRepeat: false
        onActivated: mainWindow.quit()
        // Where both name the same keys.
        onActivatedAmbiguously: mainWindow.quit()
    }

    Shortcut {
        sequence: "F11"
        autoRepeat: false
        onActivated: mainWindow.toggleFullscreen()
    }

    Shortcut {
        sequence: "Shift+D"
        enabled: !isPublicVersion && !disableKeyInput
        onActivated: showDebugWidget()
    }

    // Darkness must always be one key away, also from a text field or a pop-up.
    Shortcut {
        sequence: "Escape"
        enabled: mainWindow.isLaserOn
        context: Qt.ApplicationShortcut
        onActivated: {
            mainWindow.toggleLaser("Escape")
            // In the dark the key closes pop-ups again, the busy ones aside.
            if (openPopup && openPopup.closePolicy & T.Popup.CloseOnEscape)
                openPopup.close()
        }
    }

    // Also while a finger still rests on another key, as right after Shift + Escape.
    Shortcut {
        sequences: ["Shift+Escape", "Ctrl+Escape", "Alt+Escape", "Meta+Escape"]
        autoRepeat: false // of the very press that brought the light
        enabled: mainWindow.isLaserOn
        context: Qt.ApplicationShortcut
        onActivated: mainWindow.toggleLaser("Shift+Escape")
    }

    Shortcut {
        sequence: "Shift+Escape"
        autoRepeat: false // a hand that holds Escape down may touch Shift
        enabled: mainWindow.hasLaser && !mainWindow.isLaserOn && !disableKeyInput
        onActivated: mainWindow.toggleLaser("Shift+Escape")
    }

    Shortcut {
        sequence: "Escape"
        autoRepeat: false
        enabled: mainWindow.isSimulatorFullscreen && !mainWindow.isLaserOn
        onActivated: mainWindow.isSimulatorFullscreen = false
    }

    Item {
        id: layers

        anchors.fill: parent
        focus: true

        Keys.onPressed: if (event.key === Qt.Key_Shift) mainWindow.isShiftPressed = true
        Keys.onReleased: if (event.key === Qt.Key_Shift) mainWindow.isShiftPressed = false
        Keys.onEscapePressed: {
            haste.catches("Escape")
            mainWindow.giveKeysBack()
        }
        // Behind the full-screen preview it would lead where nobody sees it.
        Keys.onTabPressed: event.accepted = mainWindow.isSimulatorFullscreen
        Keys.onBacktabPressed: event.accepted = mainWindow.isSimulatorFullscreen

        SplitView {
            anchors.fill: parent
            // Not hidden: keys and pads go on working behind the full-screen preview.
            opacity: mainWindow.isSimulatorFullscreen ? 0 : 1

            ZqMainControlPanel {
                id: controlPanel

                SplitView.minimumWidth: zqStyle.panelWidth
                SplitView.maximumWidth: 1.8 * zqStyle.panelWidth
            }

            ZqCenter {
                id: center

                SplitView.fillWidth: true
            }

            // The control panel, and the preview on it, grow with the window until the user has moved the splitter.
            property bool isMoved: false

            function fitPanel() {
                if (!isMoved)
                    controlPanel.SplitView.preferredWidth = Math.max(230, Math.round(0.24 * width))
            }

            onWidthChanged: fitPanel()
            onResizingChanged: {
                isMoved = true
                if (!resizing)
                    mainWindowLogic.splitViewState = saveState()
            }
            Component.onCompleted: {
                isMoved = restoreState(mainWindowLogic.splitViewState)
                fitPanel()
            }
        }

        Loader {
            id: fullscreenPreview

            anchors.fill: parent
            active: mainWindow.isSimulatorFullscreen
            sourceComponent: ZqFullscreenPreview { }
        }

        ZqSliderDrag {
            id: sliderDrag

            anchors.fill: parent
        }

        // A click beside a text field, or a control that was chosen with Tab, gives the keys back to the page, and so does a
        // pad or autoplay that leaves its page: a field that is hidden would go on taking them.
        MouseArea {
            readonly property Item field: mainWindow.activeFocusItem
            readonly property bool hasKeys: mainWindow.isChosenByKey(field)
                || (!!field && field.cursorPosition !== undefined)
            readonly property bool isHidden: hasKeys && !field.visible

            function leaveHidden() {
                if (isHidden)
                    field.focus = false
            }

            anchors.fill: parent
            visible: hasKeys
            onIsHiddenChanged: Qt.callLater(leaveHidden)
            onPressed: {
                mouse.accepted = false
                if (field.contains(mapToItem(field, mouse.x, mouse.y)))
                    return
                mainWindow.isTypingEnding = field.cursorPosition !== undefined
                field.focus = false
                Qt.callLater(() => mainWindow.isTypingEnding = false)
            }
        }
    }

    MouseArea {
        id: thirdClick

        function cover(point) {
            x = point.x - width / 2
            y = point.y - height / 2
            hurry.restart()
        }

        width: 20
        height: 20
        visible: hurry.running
        onPressed: hurry.restart()

        Timer {
            id: hurry

            interval: Qt.styleHints.mouseDoubleClickInterval
        }
    }

    // A pop-up shades the window and takes every click, but never the one that makes the laser dark.
    T.Popup {
        readonly property Item laserButton: (fullscreenPreview.item || controlPanel).laserButton

        x: laserButton.x
        y: laserButton.y
        z: 1
        width: laserButton.width
        height: laserButton.height
        visible: mainWindow.isLaserOn && disableKeyInput
        closePolicy: T.Popup.NoAutoClose
        contentItem: ZqLaserButton { }
    }

    Component {
        id: dialog

        ZqDialogPopup { }
    }

    ZqControlPopups { }
    ZqDurationPopup { id: durationPopup }
    ZqSelectAllPopup { id: selectAllPopup }
    ZqPlacePopup { }
    ZqUpdatePopup { }
    ZqAddToPlaylistPopup { }
    ZqVisualizerSetupPopup { }
}
