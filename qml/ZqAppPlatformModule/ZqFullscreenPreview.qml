import QtQuick 2.15
import Corvane 1.0
import ZqBaseModule 1.0

/// Nothing but the live preview, for a second screen or a rehearsal without a projector.
Rectangle {
    readonly property alias laserButton: laserButton

    color: zqStyle.previewColor
    // Who asks for the preview wants to see it, and nothing here could start it.
    Component.onCompleted: mainWindow.isSimulatorBlocked = false

    // It would stand in the middle of the beams all evening.
    ZqPointerRest { }

    // The window behind gets nothing of the mouse.
    MouseArea {
        anchors.fill: parent
        acceptedButtons: Qt.AllButtons
        cursorShape: Qt.ArrowCursor
        hoverEnabled: true
        onWheel: wheel.accepted = true
    }

    ZqPreview {
        id: preview

        anchors.fill: parent
        hasSteps: false
    }

    ZqLaserButton {
        id: laserButton

        x: zqStyle.contentMargin
        y: zqStyle.contentMargin
    }

    Row {
        anchors.right: parent.right
        anchors.top: parent.top
        anchors.margins: zqStyle.contentMargin
        spacing: zqStyle.spacing

        ZqButton {
            uniqueId: "fullscreen_disableProjection"
            implicitHeight: 48
            visible: preview.isTilted
            source: "qrc:/image/flat.svg"
            text: qsTr("Disable projection")
            onClicked: preview.flatten()
        }

        ZqButton {
            uniqueId: "fullscreen_exit"
            implicitHeight: 48
            source: "qrc:/image/fullscreen_exit.svg"
            text: qsTr("Exit FullScreen")
            onClicked: mainWindow.isSimulatorFullscreen = false
        }
    }

    // The window's own ones lie behind.
    ZqNotificationText { }
}
