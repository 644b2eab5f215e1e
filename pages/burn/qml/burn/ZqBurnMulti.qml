import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// What is burned and how, and the burn itself.
ZqPage {
    id: page

    property var burn
    readonly property bool isIdle: !burn.isRunning
    readonly property bool isVector: burn.burnMode === ZqBurnMode.Vector
    readonly property bool isWide: width > 400

    signal listRequested()

    maximumContentWidth: 640
    spacing: zqStyle.contentMargin

    component Group: ColumnLayout {
        Layout.fillWidth: true
        enabled: page.isIdle
        spacing: zqStyle.spacing
    }

    component BurnSlider: ZqSlider {
        Layout.fillWidth: true
        bindedTarget: page.burn
        toolTip: Math.round(value) + "%"
    }

    component SourceButton: ZqButton { Layout.fillWidth: true }

    scrollableContent: [
        Group {
            ZqLabeledCombobox {
                title: qsTr("Burn Mode")
                model: page.burn.burnModesList
                currentIndex: page.burn.burnMode
                onActivated: page.burn.burnMode = index
            }

            ZqTextSwitch {
                visible: page.isVector
                text: qsTr("Press Ctrl-B to burn screenshot")
                bindedTarget: page.burn
                bindedProperty: "shortcutEnabled"
            }

            GridLayout {
                Layout.fillWidth: true
                columns: page.isWide ? 3 : 1
                columnSpacing: zqStyle.spacing
                rowSpacing: zqStyle.spacing

                SourceButton {
                    uniqueId: "burnMulti_importImage"
                    text: qsTr("Import Image")
                    onClicked: page.burn.loadFile()
                }

                SourceButton {
                    uniqueId: "burnMulti_loadTestPattern"
                    text: qsTr("Load Test Pattern")
                    onClicked: page.burn.loadTestPattern()
                }

                SourceButton {
                    uniqueId: "burnMulti_loadComplexImage"
                    visible: page.isVector
                    text: qsTr("Load Complex Image")
                    onClicked: page.listRequested()
                }
            }
        },
        Group {
            visible: page.burn.showEdgeDetectionSettings

            ZqTitleText { text: qsTr("Image Conversion") }

            BurnSlider {
                title: qsTr("Sensitivity")
                uniqueId: "burn_imageConversion"
                bindedProperty: "imageSensValue"
            }

            BurnSlider {
                title: qsTr("Lines Length")
                uniqueId: "burn_linesLength"
                bindedProperty: "imageMaxlenValue"
            }

            BurnSlider {
                title: qsTr("Detail")
                uniqueId: "burn_detailText"
                bindedProperty: "imageDetailValue"
            }
        },
        Group {
            visible: page.burn.showRasterBurnSettings

            ZqTitleText { text: qsTr("Image Processing") }

            GridLayout {
                Layout.fillWidth: true
                columns: page.isWide ? 2 : 1
                columnSpacing: zqStyle.contentMargin
                rowSpacing: zqStyle.spacing

                Image {
                    id: cells

                    property int picture: 0

                    Layout.alignment: Qt.AlignTop | Qt.AlignHCenter
                    Layout.preferredWidth: 128
                    Layout.preferredHeight: 128
                    cache: false
                    smooth: false
                    source: "image://burnmulti/image" + picture

                    Connections {
                        target: page.burn

                        function onImageAvailable() { cells.picture++ }
                    }
                }

                ColumnLayout {
                    spacing: zqStyle.spacing

                    BurnSlider {
                        title: qsTr("Density X")
                        toolTip: Math.round(value)
                        uniqueId: "burnMulti_imageDensityX"
                        bindedProperty: "imageDensityX"
                    }

                    BurnSlider {
                        title: qsTr("Density Y")
                        toolTip: Math.round(value)
                        uniqueId: "burnMulti_imageDensityY"
                        bindedProperty: "imageDensityY"
                    }

                    ZqLabeledCombobox {
                        title: qsTr("Dithering")
                        model: page.burn.imageDitherModesList
                        currentIndex: page.burn.imageDitherMode
                        onActivated: page.burn.imageDitherMode = index
                    }

                    ZqTextSwitch {
                        text: qsTr("Negative")
                        bindedTarget: page.burn
                        bindedProperty: "imageNegative"
                    }
                }
            }
        },
        ColumnLayout {
            Layout.fillWidth: true
            spacing: zqStyle.spacing

            RowLayout {
                id: switches

                spacing: zqStyle.spacing

                ZqButton {
                    readonly property bool isBurning: page.burn.isRunning && !page.burn.isPaused
                    /// The burn may have ended since the hand pressed.
                    property bool isForPause: false

                    Layout.fillWidth: true
                    Layout.preferredHeight: zqStyle.bigButtonHeight
                    uniqueId: "burnMulti_start"
                    text: page.burn.isPaused ? qsTr("Resume") : page.burn.isRunning ? qsTr("Pause") : qsTr("Start")
                    enabled: page.burn.isReady && mainWindow.laser.isOn && page.burn.isLit
                    highlighted: !isBurning
                    onPressed: isForPause = isBurning
                    onReleased: if (isForPause) rest.begin()
                    onClicked: {
                        if (isBurning)
                            page.burn.pauseBurn()
                        else if (rest.visible)
                            rest.begin() // a hurried hand still means "Pause"
                        else if (page.burn.isPaused)
                            page.burn.resumeBurn()
                        else
                            page.burn.beginBurn()
                    }

                    // A file dialog may have been here: the last one of three clicks on a file is meant for it.
                    readonly property bool isBelowPopup: !!openPopup
                    onIsBelowPopupChanged: rest.begin()

                    ZqCover {
                        id: rest

                        // A second "Cancel" is meant as the first one was.
                        width: switches.width
                        height: parent.height
                        isRenewed: true
                        enabled: !parent.isBurning
                    }

                    Connections {
                        target: page.burn

                        function onIsRunningChanged() { rest.begin() }
                        function onIsPausedChanged() { rest.begin() }
                    }
                }

                ZqButton {
                    Layout.fillWidth: true
                    Layout.preferredHeight: zqStyle.bigButtonHeight
                    uniqueId: "burnMulti_cancel"
                    text: qsTr("Cancel")
                    enabled: page.burn.isReady && (page.burn.isRunning || pressed) // it may end under the hand
                    onClicked: page.burn.cancelBurn()
                    onReleased: rest.begin()
                }
            }

            ZqText {
                Layout.fillWidth: true
                text: (page.burn.errorText || page.burn.statusText).toUpperCase()
                color: page.burn.errorText ? zqStyle.errorColor : zqStyle.textColor
                wrapMode: Text.Wrap
            }

            ZqStateText {
                Layout.fillWidth: true
                visible: !page.burn.errorText && (!page.burn.isReady || !mainWindow.laser.isOn)
                text: page.burn.isReady ? qsTr("Turn the laser on to burn")
                    : qsTr("Nothing to burn yet. Choose something above.")
                horizontalAlignment: Text.AlignLeft
            }
        },
        Group {
            readonly property string label: page.burn.showSpeedSlider2 ? qsTr("Burn speed min/max") : qsTr("Burn speed")

            BurnSlider {
                title: parent.label
                uniqueId: "burnMulti_speedValue"
                bindedProperty: "speedValue"
            }

            BurnSlider {
                visible: page.burn.showSpeedSlider2
                title: parent.label + " 2"
                uniqueId: "burnMulti_speedValue2"
                bindedProperty: "speedValue2"
            }
        },
        ProgressBar {
            id: progress

            readonly property int sections: 30
            readonly property real step: (availableWidth + zqStyle.panelSpacing) / sections

            Layout.fillWidth: true
            implicitHeight: 8
            enabled: page.burn.isRunning
            value: page.burn.progress
            background: null

            contentItem: Item {
                Repeater {
                    model: progress.sections

                    Rectangle {
                        x: Math.round(index * progress.step)
                        width: Math.round((index + 1) * progress.step) - x - zqStyle.panelSpacing
                        height: parent.height
                        color: index >= Math.round(progress.position * progress.sections) ? zqStyle.trackColor
                            : progress.enabled ? zqStyle.accentColor : zqStyle.outlineColor
                    }
                }
            }
        }
    ]
}
