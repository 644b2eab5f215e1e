import QtQuick 2.15
import ZqBaseModule 1.0

/// Nothing but the live preview, for a second screen or a rehearsal without a projector.
Rectangle {
    id: layer

    color: zqStyle.previewColor

    ZqPreview {
        id: preview

        anchors.fill: parent
        hasSteps: false
    }

    Row {
        anchors.left: parent.left
        anchors.top: parent.top
        anchors.margins: zqStyle.contentMargin
        spacing: zqStyle.spacing

        ZqLaserButton { }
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
}
