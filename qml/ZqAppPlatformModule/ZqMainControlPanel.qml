import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What is always at hand: laser, preview, steps, and below them a column that pages add to.
Item {
    id: panel

    // Places that pages lend their controls to, from top to bottom.
    readonly property alias pageLayout: pageLayout
    readonly property alias effectLayout: effectLayout
    readonly property alias soundLayout: soundLayout
    readonly property alias laserLayout: laserLayout

    /// Pages that bring their own hide these.
    property bool isPowerShown: true
    property bool isHueShown: true

    /// Sliders that the user put here.
    property var manualSliders: []

    readonly property var projectors: !!setup && setup.multipleProjectors ? setup.multipleProjectors.projectors : null
    readonly property var sliderManager: !!setup && setup.sliderManager ? setup.sliderManager : null

    /// The slider manager refuses what is there already.
    function addSlider(slider) {
        if (sliderManager && sliderManager.addManual(slider.uniqueId))
            showSlider(slider)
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

        ZqLaserButton { width: head.width - 2 * head.padding }

        // Network projectors get no dead zones and no power limit: not for the public.
        ZqNewButton {
            uniqueId: "global_addNetworkLaser"
            visible: !isPublicVersion
            source: "qrc:/image/plus.svg"
            toolTip: qsTr("Add Laser")
            onClicked: addNetworkLaser()
        }

        ZqPreview {
            id: preview

            width: head.width - 2 * head.padding
            height: Math.min(width, Math.round(panel.height * 0.42))

            Row {
                anchors.right: parent.right
                anchors.bottom: parent.bottom
                anchors.margins: 4

                ZqNewButton {
                    uniqueId: "global_disableProjection"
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
                    onClicked: mainWindow.isSimulatorFullscreen = true
                }
            }
        }

        ZqAutoPlayBar { width: head.width - 2 * head.padding }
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
            spacing: 14

            component Slot: ZqLentColumn { width: column.width }

            component PanelSlider: ZqSlider {
                width: column.width
                visible: !!bindedTarget
                toolTip: Math.round(value) + "%"
            }

            ZqLabeledCombobox {
                width: column.width
                visible: center.isSettingsShown && !!setup && !!setup.testPatterns
                title: qsTr("Pattern")
                toolTip: qsTr("Show Calibration Test Patterns")
                model: visible ? setup.testPatterns.testModeList : []
                currentIndex: visible ? setup.testPatterns.currentTestVisualizer : 0
                onActivated: setup.testPatterns.currentTestVisualizer = index
            }

            Slot {
                id: pageLayout

                visible: !center.isSettingsShown
            }

            PanelSlider {
                visible: !!bindedTarget && panel.isPowerShown
                title: mainWindow.hasTwoLasers ? qsTr("Power 1") : qsTr("Power")
                uniqueId: "global_power"
                bindedTarget: panel.projectors ? panel.projectors.get(0).image : null
                bindedProperty: "brightness"
            }

            PanelSlider {
                visible: !!bindedTarget && panel.isPowerShown && mainWindow.hasTwoLasers
                title: qsTr("Power 2")
                uniqueId: "global_power2"
                bindedTarget: panel.projectors ? panel.projectors.get(1).image : null
                bindedProperty: "brightness"
            }

            ZqFxLayout { width: column.width }

            Slot { id: effectLayout }

            ZqSoundInputLayout { width: column.width }

            Slot { id: soundLayout }

            ZqColorSlider {
                width: column.width
                visible: !!bindedTarget && panel.isHueShown
                enabled: !!bindedTarget && !bindedTarget.isTarsel
                title: qsTr("Hue")
                uniqueId: "global_hue"
                bindedTarget: !!setup && setup.hueColor ? setup.hueColor : null
                bindedProperty: "hueValue"
            }

            Slot { id: laserLayout }

            PanelSlider {
                title: qsTr("Zoom")
                uniqueId: "global_zoom"
                bindedTarget: !!setup && setup.zoomValue !== undefined ? setup : null
                bindedProperty: "zoomValue"
            }

            PanelSlider {
                title: qsTr("Rotate")
                toolTip: Math.round(value) + "°"
                uniqueId: "global_rotate"
                bindedTarget: !!setup && setup.rotZValue !== undefined ? setup : null
                bindedProperty: "rotZValue"
            }

            ColumnLayout {
                id: trace

                readonly property var manager: appCore.traceManager

                width: column.width
                visible: !!manager && manager.isTraceAvailable
                spacing: zqStyle.spacing

                ZqTextSwitch {
                    text: qsTr("Trace")
                    bindedTarget: trace.manager
                    bindedProperty: "isTrace"
                }

                PanelSlider {
                    visible: !!trace.manager && trace.manager.isTrace
                    title: qsTr("Duration")
                    toolTip: Math.round(value) + "s"
                    uniqueId: "trace_duration"
                    bindedTarget: trace.manager
                    bindedProperty: "traceDuration"
                }

                PanelSlider {
                    visible: !!trace.manager && trace.manager.isTrace
                    title: qsTr("Fade")
                    toolTip: value < 0 ? qsTr("Off") : Math.round(value) + "s"
                    uniqueId: "trace_fade"
                    bindedTarget: trace.manager
                    bindedProperty: "traceFade"
                }
            }

            ZqStateText {
                width: column.width
                visible: center.isSettingsShown && panel.manualSliders.length === 0 && !!panel.sliderManager
                text: qsTr("Hold shift key to drag and drop sliders here")
            }

            Repeater {
                model: panel.manualSliders

                ZqSliderCopy {
                    width: column.width
                    original: modelData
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
