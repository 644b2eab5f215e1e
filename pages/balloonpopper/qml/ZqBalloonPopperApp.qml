import QtQuick 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// A pad that aims, and beside it the trigger.
ZqApp {
    id: page

    readonly property bool isTargetMode: appObject.shootMode === ZqBalloonPopperType.Target

    readonly property bool isActive: appObject.isActive

    // They have no effect on this beam.
    onIsActiveChanged: {
        for (const row of ["isHueShown", "isZoomShown", "isRotateShown"])
            controlPanel[row] = !isActive
    }

    // Who ends a lasting shot in a hurry clicks twice, may hold the button for long, and must not begin another one.
    readonly property bool isLasting: appObject.isLongFire
    property bool isForEnd: false
    onIsLastingChanged: if (!isLasting) rest.begin()

    ZqMoment { id: rest }

    function pressTrigger() { isForEnd = isLasting || rest.running }

    function releaseTrigger() {
        if (isForEnd)
            rest.begin()
    }

    function fire(isLong) {
        if (rest.running && !isLasting)
            rest.begin()
        else if (isLong)
            appObject.isLongFire = !isLasting
        else
            appObject.fire()
    }

    // Behind the settings, the effects or the full-screen preview nobody sees it.
    readonly property bool isTriggerSeen: visible && !mainWindow.isSimulatorFullscreen
    onIsTriggerSeenChanged: if (!isTriggerSeen) appObject.endShot()

    content: ZqPage {
        id: area

        readonly property bool isWide: width > 540

        anchors.fill: parent
        maximumContentWidth: isWide ? 640 : 300

        scrollableContent: GridLayout {
            Layout.fillWidth: true
            columns: area.isWide ? 2 : 1
            columnSpacing: 2 * zqStyle.contentMargin
            rowSpacing: zqStyle.contentMargin

            ColumnLayout {
                Layout.alignment: Qt.AlignTop | Qt.AlignHCenter
                spacing: zqStyle.spacing

                ZqAimingPad {
                    isTargetMode: page.isTargetMode
                }

                ZqStateText {
                    Layout.preferredWidth: 300
                    text: qsTr("Power, flip, zoom, shift and keystone have no effect on this beam: "
                        + "on a flipped projector the aim runs mirrored.")
                    font.pixelSize: zqStyle.smallTextSize
                }
            }

            ColumnLayout {
                Layout.fillWidth: true
                Layout.alignment: Qt.AlignTop
                spacing: zqStyle.spacing

                RowLayout {
                    Layout.fillWidth: true
                    spacing: zqStyle.panelSpacing

                    component ModeButton: ZqButton {
                        property int mode

                        Layout.fillWidth: true
                        Layout.preferredWidth: 1
                        isOn: appObject.shootMode === mode
                        onClicked: appObject.shootMode = mode
                    }

                    ModeButton {
                        mode: ZqBalloonPopperType.Shoot
                        uniqueId: "segmentedControl_shoot"
                        text: qsTr("Shoot Mode")
                    }

                    ModeButton {
                        mode: ZqBalloonPopperType.Target
                        uniqueId: "segmentedControl_target"
                        text: qsTr("Target Mode")
                    }
                }

                RowLayout {
                    Layout.fillWidth: true
                    spacing: zqStyle.spacing

                    ZqButton {
                        Layout.fillWidth: true
                        Layout.preferredWidth: 1
                        Layout.preferredHeight: 2 * zqStyle.buttonHeight
                        visible: page.isTargetMode
                        uniqueId: "ballonPage_target"
                        text: qsTr("Mark")
                        font.pixelSize: zqStyle.titleSize
                        onClicked: appObject.mark()
                    }

                    ZqFireButton {
                        Layout.fillWidth: true
                        Layout.preferredWidth: 1
                        Layout.preferredHeight: 2 * zqStyle.buttonHeight
                        isTargetMode: page.isTargetMode
                    }
                }

                RowLayout {
                    Layout.fillWidth: true
                    visible: page.isTargetMode
                    enabled: appObject.targetMarksSize > 0
                    spacing: zqStyle.spacing

                    ZqButton {
                        uniqueId: "balloonPopperApp_undo"
                        isRepeatable: true
                        text: qsTr("Undo")
                        onClicked: appObject.removeLastMark()
                    }

                    ZqButton {
                        Layout.fillWidth: true
                        uniqueId: "balloonPopperApp_removeAll"
                        text: qsTr("Remove all marks")
                        onClicked: appObject.removeAllMarks()
                    }
                }

                ZqSlider {
                    Layout.fillWidth: true
                    title: qsTr("Duration")
                    toolTip: (value / 50).toFixed(1) + " s"
                    uniqueId: "balloonPopper_duration"
                    bindedTarget: appObject
                    bindedProperty: "shootingDuration"
                }

                ZqTextSwitch {
                    text: qsTr("Mouse Control")
                    bindedTarget: appObject
                    bindedProperty: "isMouseControl"
                }

                ZqLabeledCombobox {
                    title: qsTr("Reticle")
                    model: appObject.reticleTypes
                    currentIndex: appObject.reticleType
                    onActivated: appObject.reticleType = index
                }

                ZqLabeledCombobox {
                    visible: page.isTargetMode
                    title: qsTr("Mark")
                    model: appObject.markTypes
                    currentIndex: appObject.markType
                    onActivated: appObject.markType = index
                }
            }
        }
    }
}
