import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// A picture, and how long the laser takes to paint it.
ZqApp {
    id: page

    content: ZqPage {
        anchors.fill: parent
        maximumContentWidth: 340

        scrollableContent: [
            ZqStateText {
                Layout.fillWidth: true
                Layout.bottomMargin: zqStyle.contentMargin
                text: !appObject.imageLoaded
                    ? qsTr("The laser paints your picture line by line,\nfor a long-exposure photograph.")
                    : !mainWindow.laser.isOn
                    ? qsTr("The laser is off.\nTurn it on to paint.")
                    : appObject.processRunning
                    ? qsTr("Open the shutter in the dark.\nClose it when the laser has reached the bottom.")
                    : qsTr("The laser shows where the picture will be.\nAim your camera at it, then start.")
            },
            RowLayout {
                Layout.fillWidth: true
                spacing: zqStyle.spacing

                ZqButton {
                    Layout.fillWidth: !appObject.imageLoaded
                    Layout.preferredHeight: zqStyle.bigButtonHeight
                    uniqueId: "lightPaintPage_import"
                    text: qsTr("Import any JPG or PNG file")
                    highlighted: !appObject.imageLoaded
                    onClicked: appObject.importImageFile()
                }

                ZqText {
                    Layout.fillWidth: true
                    visible: appObject.imageLoaded
                    text: appObject.currentFileName
                    color: "white"
                    font.pixelSize: Math.round(16 * pt) // 12 points
                    elide: Text.ElideMiddle
                }
            },
            ZqSlider {
                Layout.fillWidth: true
                Layout.topMargin: zqStyle.spacing
                title: qsTr("Blank Before Start")
                toolTip: Math.round(value) + " s"
                uniqueId: "lightPaintPage_blank_duration"
                enabled: !appObject.processRunning
                bindedTarget: appObject
                bindedProperty: "blankDuration"
            },
            ZqSlider {
                Layout.fillWidth: true
                title: qsTr("Exposure time")
                toolTip: Math.round(value) + " s"
                uniqueId: "lightPaintPage_process_duration"
                enabled: !appObject.processRunning
                bindedTarget: appObject
                bindedProperty: "processDuration"
            },
            ZqButton {
                Layout.fillWidth: true
                Layout.preferredHeight: zqStyle.bigButtonHeight
                Layout.topMargin: zqStyle.spacing
                visible: appObject.imageLoaded && !appObject.processRunning
                uniqueId: "lightPaintPage_startProcess"
                text: qsTr("Start")
                highlighted: true
                onClicked: appObject.startProcess()
            },
            ZqButton {
                Layout.fillWidth: true
                Layout.preferredHeight: zqStyle.bigButtonHeight
                Layout.topMargin: zqStyle.spacing
                visible: appObject.processRunning
                uniqueId: "lightPaintPage_stopProcess"
                isSingle: true
                text: qsTr("Stop")
                onClicked: appObject.stopProcess()
            }
        ]
    }
}
