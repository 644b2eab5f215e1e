import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Beams that a hand plays. The picture shows what the camera takes for the ends of the strings.
ZqApp {
    id: page

    content: ZqPage {
        id: area

        readonly property bool isWide: width > 440

        anchors.fill: parent
        maximumContentWidth: 760

        scrollableContent: GridLayout {
            Layout.fillWidth: true
            columns: area.isWide ? 2 : 1
            columnSpacing: 2 * zqStyle.contentMargin
            rowSpacing: zqStyle.contentMargin

            Rectangle {
                Layout.alignment: Qt.AlignTop | Qt.AlignHCenter
                Layout.preferredWidth: 250
                Layout.preferredHeight: 240
                color: "black"
                border.width: 1
                border.color: zqStyle.outlineColor

                Image {
                    id: preview

                    property int frame: 0

                    anchors.fill: parent
                    anchors.margins: 1
                    fillMode: Image.PreserveAspectFit
                    cache: false
                    source: "image://harp/thresholded" + frame
                }

                ZqStateText {
                    anchors.centerIn: parent
                    // A tiny black picture stands for none.
                    visible: preview.implicitWidth <= 10 && !appObject.errorText
                    text: appObject.isPreviewEnabled ? qsTr("Loading...") : qsTr("Preview off")
                }

                ZqText {
                    anchors.centerIn: parent
                    width: parent.width - 2 * zqStyle.spacing
                    text: appObject.errorText + (appObject.errorText && appObject.cameraCount === 0
                        ? "\n" + qsTr("Plug one in, then open this page again.") : "")
                    font.pixelSize: Math.round(16 * pt) // as on Cast
                    color: zqStyle.errorColor
                    horizontalAlignment: Text.AlignHCenter
                    wrapMode: Text.Wrap
                }
            }

            ColumnLayout {
                Layout.fillWidth: true
                Layout.alignment: Qt.AlignTop
                spacing: zqStyle.spacing

                ZqTextSwitch {
                    text: qsTr("Preview")
                    bindedTarget: appObject
                    bindedProperty: "isPreviewEnabled"
                }

                ZqTextSwitch {
                    text: qsTr("Enable LaserHarp")
                    enabled: appObject.isHarpValid
                    bindedTarget: appObject
                    bindedProperty: "isPlaying"
                }

                ZqStateText {
                    Layout.fillWidth: true
                    visible: !mainWindow.laser.isOn
                    text: qsTr("Turn the laser on to play")
                    horizontalAlignment: Text.AlignLeft
                }

                ZqSlider {
                    Layout.fillWidth: true
                    title: qsTr("Threshold")
                    toolTip: Math.round(value)
                    uniqueId: "harp_threshold"
                    enabled: !appObject.isPlaying && appObject.cameraCount > 0
                    bindedTarget: appObject
                    bindedProperty: "threshold"
                }

                ZqTextSwitch {
                    text: qsTr("Horizontal")
                    enabled: !appObject.isPlaying
                    bindedTarget: appObject
                    bindedProperty: "isHorizontal"
                }

                ZqTextSwitch {
                    text: qsTr("Major Scale")
                    enabled: !appObject.isPlaying
                    bindedTarget: appObject
                    bindedProperty: "isMajorScale"
                }
            }
        }
    }

    // Every picture has an address of its own, or it would not be asked for.
    Connections {
        target: appObject

        function onImageAvailable() { preview.frame++ }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: appObject.styles
            currentIndex: appObject.currentStyleIndex
            toolTip: qsTr("Style")
            onActivated: appObject.currentStyleIndex = index
        }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.rightPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            id: cameras

            // The same place may mean another camera when their number changes.
            property int camera: 0

            model: Array.from({ length: Math.max(appObject.cameraCount, 0) }, (_, i) => qsTr("Camera ") + (i + 1))
            emptyText: appObject.cameraCount === 0 ? qsTr("No camera") : ""
            enabled: count > 0
            currentIndex: camera
            onActivated: {
                camera = index
                appObject.setCameraIndex(index)
            }

            Connections {
                target: appObject

                function onCameraCountChanged() {
                    cameras.camera = 0
                    appObject.setCameraIndex(0)
                }
            }
        }
    }

    ZqVisibilityDelegate {
        parent: controlPanel.pageLayout
        isVisible: page.visible

        ColumnLayout {
            Layout.fillWidth: true
            spacing: zqStyle.spacing

            ZqLabeledCombobox {
                Layout.fillWidth: true
                title: qsTr("Output")
                model: appObject.midiOutputModel
                textRole: "display"
                subTextRole: "typeRole"
                currentIndex: appObject.currentMidiOutIndex
                onActivated: appObject.currentMidiOutIndex = index
            }

            ZqLabeledCombobox {
                Layout.fillWidth: true
                visible: !appObject.isFluidSynth
                title: qsTr("Instrument")
                model: appObject.midiInstruments
                currentIndex: appObject.midiInstrument
                onActivated: appObject.midiInstrument = index
            }

            ZqLabeledCombobox {
                Layout.fillWidth: true
                visible: appObject.isFluidSynth
                title: qsTr("Instrument")
                model: appObject.fluidsynthInstruments
                currentIndex: appObject.fluidsynthInstrument
                onActivated: appObject.fluidsynthInstrument = index
            }
        }
    }
}
