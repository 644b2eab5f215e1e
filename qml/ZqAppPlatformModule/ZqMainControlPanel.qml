import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// What is always at hand: laser, preview, steps, and below them a column that pages add to.
Item {
    id: panel

    // Places that pages lend their controls to, from top to bottom.
    readonly property alias pageLayout: pageLayout
    readonly property alias effectLayout: effectLayout
    readonly property alias soundLayout: soundLayout
    readonly property alias laserLayout: laserLayout

    readonly property alias laserButton: laserButton

    /// Calibration pictures over the page have it, whatever the page has.
    readonly property bool isPowerShown: setup.isEffectsBlocked || !appManager.currentApp
        || appManager.currentApp.hasPower
    /// Pages that bring their own, or have no use for them, hide these.
    property bool isHueShown: true
    property bool isZoomShown: true
    property bool isRotateShown: true
    /// While the picture must not move.
    property bool isPlaceHeld: false

    /// Sliders that the user put here.
    property var manualSliders: []

    /// A step leads to another page or item, or to the next lasershow. On other pages that autoplay never visits it
    /// would do nothing.
    readonly property bool hasSteps: {
        const page = appManager.currentApp
        return !!page && !mainWindow.isPageBusy
            && (page.hasAutoMode || page.isAutoMode || (!!page.visGroup && page.visGroup.manager.isActive))
    }
    readonly property var projectors: setup.multipleProjectors.projectors
    readonly property var sliderManager: setup.sliderManager

    /// The slider manager refuses what is there already.
    function addSlider(slider) {
        if (!sliderManager.addManual(slider.uniqueId))
            return
        showSlider(slider)
        // It joins the column's end, which is seldom in sight.
        column.forceLayout()
        scroll.contentItem.contentY = Math.max(0, scroll.contentHeight - scroll.height)
    }

    function showSlider(slider) {
        if (manualSliders.indexOf(slider) < 0)
            manualSliders = manualSliders.concat([slider])
    }

    function removeSlider(slider) {
        sliderManager.removeManual(slider.uniqueId)
        manualSliders = manualSliders.filter(shown => shown !== slider)
    }

    Connections {
        target: panel.sliderManager

        function onRequestAddSlider(sliderObject) { panel.showSlider(sliderObject) }
    }

    Rectangle {
        anchors.fill: parent
        color: zqStyle.panelColor
    }

    Column {
        id: head

        width: parent.width
        padding: zqStyle.panelMargin
        spacing: zqStyle.panelMargin

        ZqLaserButton {
            id: laserButton

            width: head.width - 2 * head.padding
            uniqueId: "global_toggleLaser"
        }

        // Network projectors get no dead zones and no power limit, so the way to them stays hidden.
        ZqNewButton {
            uniqueId: "global_addNetworkLaser"
            visible: false
            source: "qrc:/image/plus.svg"
            toolTip: qsTr("Add Laser")
            onClicked: addNetworkLaser()
        }

        ZqPreview {
            id: preview

            width: head.width - 2 * head.padding
            height: Math.min(width, Math.round(panel.height * 0.42))
            isCovered: mainWindow.isSimulatorFullscreen
            hasSteps: panel.hasSteps && mainWindow.matchCount === 0

            HoverHandler { id: pointer }

            // The buttons step back behind the beam until the mouse comes.
            Rectangle {
                anchors.fill: previewButtons
                visible: pointer.hovered
                radius: zqStyle.radius
                color: zqStyle.veilColor
            }

            Row {
                id: previewButtons

                anchors.right: parent.right
                anchors.bottom: parent.bottom
                anchors.margins: 2
                opacity: pointer.hovered ? 1 : 0.55

                ZqNewButton {
                    uniqueId: "global_disableProjection"
                    isSingle: true
                    visible: preview.isTilted
                    source: "qrc:/image/flat.svg"
                    toolTip: qsTr("Disable projection")
                    onClicked: preview.flatten()
                }

                ZqNewButton {
                    uniqueId: "global_trace"
                    visible: !isPublicVersion
                    source: "qrc:/image/trace.svg"
                    toolTip: qsTr("Show debug trace")
                    checkable: true
                    onToggled: setDebugTrace(checked)
                }

                ZqNewButton {
                    uniqueId: "global_toggleSimulator"
                    source: mainWindow.isSimulatorBlocked ? "qrc:/image/eye_off.svg" : "qrc:/image/eye.svg"
                    toolTip: mainWindow.isSimulatorBlocked ? qsTr("Start simulator") : qsTr("Stop simulator")
                    onClicked: mainWindow.isSimulatorBlocked = !mainWindow.isSimulatorBlocked
                }

                ZqNewButton {
                    uniqueId: "global_fullscreenSimulator"
                    source: "qrc:/image/fullscreen.svg"
                    toolTip: qsTr("FullScreen")
                    onClicked: mainWindow.isSimulatorFullscreen = !mainWindow.isSimulatorFullscreen
                }
            }
        }

        ZqAutoPlayBar {
            width: head.width - 2 * head.padding
            enabled: !mainWindow.isPageBusy
            hasSteps: panel.hasSteps
        }

        ZqKeyLine { width: head.width - 2 * head.padding }
    }

    // Where the column is cut off while it scrolls.
    ZqButtonSeparator {
        anchors.bottom: scroll.top
        width: parent.width
        horizontal: true
        visible: scroll.contentItem.contentY > 0
    }

    ScrollView {
        id: scroll

        anchors.top: head.bottom
        anchors.bottom: parent.bottom
        anchors.left: parent.left
        anchors.right: parent.right
        contentWidth: width
        contentHeight: column.height + 2 * column.y
        clip: true

        // A positioner leaves no gap for the places that are empty.
        Column {
            id: column

            x: zqStyle.panelMargin + 4
            y: 4
            width: scroll.width - 2 * x
            spacing: zqStyle.spacing

            component Slot: ZqLentColumn { width: column.width }

            component PanelSlider: ZqSlider {
                width: column.width
                toolTip: Math.round(value) + "%"

                Newcomer { }
            }

            /// Covers a row that has just come or moved, or lies below the mouse when a pop-up goes: a click is meant for
            /// what was there a moment ago, and might bring the laser's whole power, or its picture to full size.
            component Newcomer: ZqCover {
                readonly property bool isShown: parent.visible
                readonly property bool isBelowPopup: !!openPopup
                readonly property real place: parent.y + scroll.y - scroll.contentItem.contentY
                readonly property bool isMovedByHand: scroll.contentItem.moving || scroll.ScrollBar.vertical.pressed
                /// A click may only bring the window forward.
                readonly property bool isWindowActive: mainWindow.active

                anchors.fill: parent
                onIsWindowActiveChanged: begin()
                onIsShownChanged: begin()
                onIsBelowPopupChanged: if (contains(mapFromItem(null, pointerPlace().x, pointerPlace().y))) begin()
                onPlaceChanged: if (!isMovedByHand) begin()
            }

            ZqLabeledCombobox {
                width: column.width
                visible: center.isSettingsShown
                enabled: !mainWindow.isPageBusy
                title: qsTr("Pattern")
                toolTip: qsTr("Show Calibration Test Patterns")
                model: setup.testPatterns.testModeList
                currentIndex: setup.testPatterns.currentTestVisualizer
                onActivated: setup.testPatterns.currentTestVisualizer = index
                onVisibleChanged: if (visible) scroll.contentItem.contentY = 0
            }

            Slot {
                id: pageLayout

                visible: !center.isSettingsShown
            }

            PanelSlider {
                visible: panel.isPowerShown
                title: laserController.isSecondTaken ? qsTr("Power 1") : qsTr("Power")
                hasMapping: false // what guards people stays where it is
                uniqueId: "global_power"
                bindedTarget: panel.projectors.get(0).image
                bindedProperty: "brightness"
            }

            PanelSlider {
                visible: panel.isPowerShown && laserController.isSecondTaken
                title: qsTr("Power 2")
                hasMapping: false
                uniqueId: "global_power2"
                bindedTarget: panel.projectors.get(1).image
                bindedProperty: "brightness"
            }

            ZqFxLayout { width: column.width }

            Slot { id: effectLayout }

            ZqSoundInputLayout { width: column.width }

            Slot { id: soundLayout }

            ZqColorSlider {
                width: column.width
                visible: panel.isHueShown
                enabled: !bindedTarget.isTarsel && !appCore.fxManager.isBlocked
                // "Mono Color" or "Shift Color" of the settings holds instead.
                opacity: bindedTarget.mode === ZqHueColorMode.Hue ? 1 : zqStyle.idleOpacity
                title: qsTr("Hue")
                uniqueId: "global_hue"
                bindedTarget: setup.hueColor
                bindedProperty: "hueValue"
            }

            Slot { id: laserLayout }

            /// Moves the picture on the wall alone: without light it would seem to do nothing.
            component PlaceSlider: PanelSlider {
                enabled: !panel.isPlaceHeld
                ToolTip.text: qsTr("Shows on the wall, not in the preview")
                ToolTip.visible: hovered && !mainWindow.laser.isOn
                ToolTip.delay: 500
            }

            PlaceSlider {
                visible: panel.isZoomShown
                title: qsTr("Zoom")
                uniqueId: "global_zoom"
                bindedTarget: setup
                bindedProperty: "zoomValue"
            }

            PlaceSlider {
                visible: panel.isRotateShown
                title: qsTr("Rotate")
                toolTip: Math.round(value) + "°"
                uniqueId: "global_rotate"
                bindedTarget: setup
                bindedProperty: "rotZValue"
            }

            ColumnLayout {
                id: trace

                readonly property var manager: appCore.traceManager

                width: column.width
                visible: manager.isTraceAvailable
                spacing: zqStyle.spacing

                ZqTextSwitch {
                    text: qsTr("Trace")
                    bindedTarget: trace.manager
                    bindedProperty: "isTrace"
                }

                PanelSlider {
                    Layout.fillWidth: true
                    visible: trace.manager.isTrace
                    title: qsTr("Duration")
                    toolTip: Math.round(value) + "s"
                    uniqueId: "trace_duration"
                    bindedTarget: trace.manager
                    bindedProperty: "traceDuration"
                }

                PanelSlider {
                    Layout.fillWidth: true
                    visible: trace.manager.isTrace
                    title: qsTr("Fade")
                    toolTip: value < 0 ? qsTr("Off") : Math.round(value) + "s"
                    uniqueId: "trace_fade"
                    bindedTarget: trace.manager
                    bindedProperty: "traceFade"
                }
            }

            ZqStateText {
                width: column.width
                visible: center.isSettingsShown && panel.manualSliders.length === 0
                text: qsTr("Hold shift key to drag and drop sliders here")
            }

            Repeater {
                model: panel.manualSliders

                ZqSliderCopy {
                    width: column.width
                    original: modelData

                    Newcomer { z: 1 } // the slider is loaded after it
                }
            }
        }
    }

    Rectangle {
        anchors.fill: parent
        visible: mainWindow.isActiveSliderDrag && !mainWindow.isDragFromLeftPanel
        color: "transparent"
        border.width: 2
        border.color: zqStyle.accentColor
    }
}
