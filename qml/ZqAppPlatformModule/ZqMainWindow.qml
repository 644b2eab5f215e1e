import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Templates 2.15 as T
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

    readonly property alias laser: laser
    readonly property alias keys: keys
    readonly property alias controlPanel: controlPanel
    readonly property alias appsStackLayout: center.appsStackLayout
    readonly property Item laserButton: (fullscreenPreview.item || controlPanel).laserButton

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
    /// An effect or a playlist is being created.
    property bool isNewEffect: false
    property bool isNewPlaylist: false

    property bool isSimulatorBlocked: false
    property bool isFullscreen: false
    property bool isSimulatorFullscreen: false

    property bool isShiftPressed: false
    property bool isActiveSliderDrag: false
    property bool isDragFromLeftPanel: false

    /// The page area is a grid of so many columns, of which the page has the left ones.
    readonly property int gridTotalColumns: 10
    readonly property int gridLeftColumns: center.isPageNarrow ? 6 : gridTotalColumns

    /// What the page does would end with any other picture on the laser.
    readonly property bool isPageBusy: !!appManager.currentApp && appManager.currentApp.leaveWarning !== ""

    /// As the list of pages was made; the setting may have changed since.
    property bool hasBurnPages: false

    property bool isReady: false
    property bool isQuitting: false

    width: mainWindowLogic.width
    height: mainWindowLogic.height
    minimumWidth: mainWindowLogic.minimumWidth
    minimumHeight: mainWindowLogic.minimumHeight
    title: Qt.application.name + " v" + Qt.application.version + " BETA - " + center.pageTitle
    flags: Qt.Window | (setup.isStayOnTop ? Qt.WindowStaysOnTopHint : 0)
    visible: true

    // No control has the keys any more, nor does Tab find a way to one unseen. A pop-up that is open keeps its own.
    onIsSimulatorFullscreenChanged: layers.focus = true
    onActiveFocusItemChanged: isShiftPressed = false // it may be released elsewhere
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
        if (!visible)
            autoPlayCtrl.global.stopSteps()
    }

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

    /// Scrolls to an item.
    function showWhole(item) {
        let view = item.parent
        while (view && view.flickableDirection === undefined)
            view = view.parent
        if (!view)
            return
        const top = item.mapToItem(view.contentItem, 0, 0).y
        view.contentY = Math.max(Math.min(view.contentY, top), top + item.height - view.height)
    }

    /// For a click that changed what lies there: by a habit of double clicks the next one isn't meant for it. In a burst
    /// more of them follow, and might start a burn.
    function ignoreClicksAt(point, isBurst) {
        nextClick.x = point.x - nextClick.width / 2
        nextClick.y = point.y - nextClick.height / 2
        nextClick.isRenewed = isBurst
        nextClick.begin()
    }

    // Sliders are dragged with Shift between the pages and the control panel.
    function startSliderDrag(slider) { sliderDrag.start(slider) }
    function moveSliderDrag(point) { sliderDrag.move(point) }
    function endSliderDrag(point) { sliderDrag.drop(point) }
    function cancelSliderDrag() { sliderDrag.cancel() }

    Component.onCompleted: {
        requestButtonActivate.connect(buttonActivated)
        setWindow(mainWindow)
        hasBurnPages = setup.burnPages
        isReady = true
    }

    ZqWindowPlace { }
    ZqLaserSwitch { id: laser }

    Binding {
        target: setup.projection
        property: "isGridVisible"
        value: mainWindow.isSimulatorFullscreen
    }

    // Darkness must not wait for a password, nor a band's own screen go dark.
    Binding {
        target: desktopSession
        property: "isKeptAwake"
        value: laser.isOn || (mainWindow.isSimulatorFullscreen && mainWindow.visible)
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
        sequence: "Shift+D"
        enabled: !isPublicVersion && !disableKeyInput
        onActivated: showDebugWidget()
    }

    Item {
        id: layers

        anchors.fill: parent
        focus: true

        Keys.onPressed: if (event.key === Qt.Key_Shift) mainWindow.isShiftPressed = true
        Keys.onReleased: if (event.key === Qt.Key_Shift) mainWindow.isShiftPressed = false
        Keys.onEscapePressed: keys.giveBack()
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

        ZqBorrowedKeys {
            id: keys

            anchors.fill: parent
        }
    }

    ZqCover {
        id: nextClick

        width: 20
        height: 20
        // Never from the button that makes the laser dark.
        onPressed: mouse.accepted = !laser.isOn || !laserButton.contains(mapToItem(laserButton, mouse.x, mouse.y))
    }

    // A pop-up shades the window and takes every click, but never the one that makes the laser dark.
    T.Popup {
        visible: !!openPopup && laser.isOn
        x: laserButton.x
        y: laserButton.y
        z: 1
        width: laserButton.width
        height: laserButton.height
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
